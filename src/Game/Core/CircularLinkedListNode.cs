namespace Tarnmere.Game.Core;

/// <summary>One place of a <see cref="CircularLinkedList{T}"/>; alone it is its own neighbour.</summary>
public sealed class CircularLinkedListNode<T>
{
    public CircularLinkedListNode(T value)
    {
        Value = value;
        Next = Prev = this;
    }

    public T Value { get; set; }
    public CircularLinkedListNode<T> Next { get; set; }
    public CircularLinkedListNode<T> Prev { get; set; }
}
