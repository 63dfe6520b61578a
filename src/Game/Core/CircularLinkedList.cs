using System.Collections;

namespace Tarnmere.Game.Core;

/// <summary>A ring: after its last value comes the first one again.</summary>
public sealed class CircularLinkedList<T> : IEnumerable<T>
{
    CircularLinkedListNode<T>? _head;

    public int Count { get; private set; }

    public CircularLinkedListNode<T> this[int index] => GetAt(index);

    public void Add(T value) => Insert(Count, value);

    public CircularLinkedListNode<T> GetAt(int index)
    {
        Check(index, Count - 1);
        var node = _head!;
        for (var i = 0; i < index; i++) node = node.Next;
        return node;
    }

    public void Insert(int index, T value)
    {
        Check(index, Count);
        var node = new CircularLinkedListNode<T>(value);
        if (_head != null)
        {
            // In a ring, appending means inserting before the head.
            var next = index == Count ? _head : GetAt(index);
            (node.Prev, node.Next) = (next.Prev, next);
            next.Prev.Next = node;
            next.Prev = node;
        }
        if (index == 0) _head = node;
        Count++;
    }

    public void RemoveAt(int index)
    {
        var node = GetAt(index);
        node.Prev.Next = node.Next;
        node.Next.Prev = node.Prev;
        if (node == _head) _head = Count == 1 ? null : node.Next;
        Count--;
    }

    public IEnumerator<T> GetEnumerator()
    {
        if (_head == null) yield break;
        var node = _head;
        do
        {
            yield return node.Value;
            node = node.Next;
        }
        while (node != _head);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    static void Check(int index, int last)
    {
        if (index < 0 || index > last) throw new ArgumentOutOfRangeException(nameof(index), "Index out of range");
    }
}
