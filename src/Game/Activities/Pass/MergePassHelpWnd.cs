using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Activities.Common;
using Tarnmere.Game.Progress;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Activities.Pass;

/// <summary>Explains the merge pass.</summary>
public sealed class MergePassHelpWnd : ActivityHelpWnd
{
    [DataSet("help")]
    void ShowHelp() => SamplePlayer.Open(this, WindowType.MergePassHelpWnd);
}
