using System.Globalization;
using Tarnmere.Engine.Layouts;

namespace Tarnmere.Game.UI.Widgets;

/// <summary>Shows a number as a row of pictures, one for each digit. Their parent places them.</summary>
public sealed class NumberImageCombiner : Component
{
    const int MostDigits = 10;

    /// <summary>The pictures from left to right, also those that a shorter number leaves over.</summary>
    readonly List<Image> _digits = [];

    Template imagePrefab = null!;
    Node parentTransform = null!;
    int m_text;

    /// <summary>The pictures of 0 to 9.</summary>
    public List<Sprite> numberSprites = [];

    /// <summary>The number. A minus is not shown.</summary>
    public int text
    {
        get => m_text;
        set
        {
            m_text = value;
            SetNum(Math.Abs((long)value));
        }
    }

    void SetNum(long number)
    {
        Span<char> digits = stackalloc char[MostDigits];
        number.TryFormat(digits, out var length, default, CultureInfo.InvariantCulture);
        while (_digits.Count < length) _digits.Add(imagePrefab.Create<Image>(parentTransform));
        for (var i = 0; i < _digits.Count; i++)
        {
            _digits[i].Node.Active = i < length;
            if (i < length) _digits[i].Picture = numberSprites[digits[i] - '0'];
        }
    }
}
