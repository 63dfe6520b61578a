namespace WYNMessage;

/// <summary>How a line of text that is shown for a moment moves.</summary>
public enum TipAnimType
{
    Pop,
    MoveUp,
    MoveUpHigh,
}
