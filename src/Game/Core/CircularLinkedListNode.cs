namespace Tarnmere.Game.Core;

/// <summary>A node of a <see cref="CircularLinkedList{T}"/>; a single node links to itself.</summary>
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
