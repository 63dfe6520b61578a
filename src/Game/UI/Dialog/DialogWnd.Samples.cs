using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.UI.Dialog;

// Conversations for the preview.
public sealed partial class DialogWnd
{
    [DataSet("quay")]
    void ShowQuay() => ShowAll(Line(1001, 1, 2), Line(1002, 9, 1), Line(1003, 1, 2), Line(1004, 9, 1));

    [DataSet("garden")]
    void ShowGarden() => ShowAll(Line(2001, 3, 2), Line(2002, 6, 1), Line(2003, 3, 2));

    [DataSet("postcard")]
    void ShowPostcard()
    {
        ShowAll(new DialogTableData { ID = 2030, DialogType = DialogItem.Picture, DialogImage = "Postcard_1002" }, Line(2031, 3, 2), Line(2032, 6, 1));
        Node.After(1, ClickSkip);
    }

    void ShowAll(params DialogTableData[] rows)
    {
        SetData(rows);
        OnInit();
        for (var i = 1; i <= rows.Length; i++) Node.After(1.2f + i * TapPause, ShowDialogItem);
    }

    static DialogTableData Line(int id, int speaker, int side) => new()
    {
        ID = id,
        DialogType = DialogItem.Speaker,
        DialogBox = "1",
        DialogColor = speaker switch { 1 => "#FFE3B0", 3 => "#FFDDE8", 6 => "#E9DEF8", _ => "#DDF2FB" },
        DialogIconBg = $"Disc_100{speaker}",
        DialogIcon = $"NPC_100{speaker}",
        DialogName = $"NPC_100{speaker}",
        DialogText = $"Dialog_{id}",
        Direction = side,
    };
}
