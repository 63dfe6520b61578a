namespace Tarnmere.Engine.Layouts.Plans;

/// <summary>A template instance under construction: its nodes and components by their index in the plan.</summary>
internal sealed record Copy(Host Host, Node[] Nodes, Component[] Components);
