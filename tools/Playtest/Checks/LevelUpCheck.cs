using Tarnmere.Engine.Text;

namespace Tarnmere.Playtest.Checks;

/// <summary>Every level gets its window once, before the visit is over.</summary>
sealed class LevelUpCheck(Report report)
{
    readonly HashSet<string> _celebrated = [];
    BaseWindow? _window;

    public void Update()
    {
        if (UI.CurWnd is not { Type: WindowType.LevelUpWnd, IsOpening: false } window || window == _window) return;
        _window = window;
        var level = window.Part("mLevelNum")!.Get<Label>()!.Text;
        if (!_celebrated.Add(level)) report.Errors.Add($"Level {level} was celebrated twice.");
    }

    /// <param name="firstLevel">The player's level when the game started.</param>
    public void Finish(int firstLevel)
    {
        for (var level = firstLevel + 1; level <= Level; level++)
            if (!_celebrated.Contains($"{level}")) report.Errors.Add($"Level {level} was never celebrated.");
    }
}
