namespace WYNMessage;

/// <summary>The animation of a toast.</summary>
public enum TipAnimType
{
    Pop,
    MoveUp,
    MoveUpHigh,
}
