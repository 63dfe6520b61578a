using System.Diagnostics.CodeAnalysis;

namespace Tarnmere.Game.Core;

/// <summary>A bounded stack: when it is full, a new value drops the oldest.</summary>
public sealed class WYNLinkList<T>
{
    readonly T?[] _slots;
    int _newest = -1;

    public WYNLinkList(int capacity)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(capacity);
        _slots = new T?[capacity];
    }

    public int Capacity => _slots.Length;

    public int Size { get; private set; }

    public void Enqueue(T value)
    {
        _newest = (_newest + 1) % Capacity;
        _slots[_newest] = value;
        Size = Math.Min(Size + 1, Capacity);
    }

    /// <summary>Takes the newest value; false when there is none.</summary>
    public bool Pop([MaybeNullWhen(false)] out T value)
    {
        value = default;
        if (Size == 0) return false;
        value = _slots[_newest]!;
        _slots[_newest] = default;
        _newest = (_newest + Capacity - 1) % Capacity;
        Size--;
        return true;
    }

    public void Clear()
    {
        Array.Clear(_slots);
        (_newest, Size) = (-1, 0);
    }
}
