using System.Reflection;
using Tarnmere.Engine.References;

namespace Tarnmere.ContentBuilder.Checks;

/// <summary>The game's own classes, which tables and layouts fill.</summary>
internal static class GameClasses
{
    public static readonly Assembly Assembly = typeof(Game.App.Game).Assembly;

    /// <summary>Row classes that name their tables.</summary>
    public static IReadOnlyList<Type> WithTables => [.. Assembly.GetTypes().Where(static t => t.IsDefined(typeof(TableAttribute)))];
}
