namespace Tarnmere.ContentBuilder.Checks.Rules;

/// <summary>Rules of one subject that its tables must satisfy, or the game would get stuck, divide by zero or look broken.</summary>
internal interface IGameRules
{
    void Check(GameTables tables);
}
