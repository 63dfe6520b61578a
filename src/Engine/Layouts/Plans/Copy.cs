namespace Tarnmere.Engine.Layouts.Plans;

/// <summary>A copy that is being made; nodes and components by their number in the plan.</summary>
internal sealed record Copy(Host Host, Node[] Nodes, Component[] Components);
