namespace Tarnmere.Engine.Interface;

/// <summary>Opacity and touch for a node and everything below it.</summary>
public sealed class Group : Component
{
    /// <summary>Multiplied with the opacity of everything below.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>Off: nothing below is hit, and the pointer reaches what lies behind.</summary>
    public bool TakesPointer { get; set; } = true;

    /// <summary>Off: buttons below count as not available.</summary>
    public bool IsInteractive { get; set; } = true;
}
