using System.Numerics;
using Tarnmere.Engine.Drawing;

namespace Tarnmere.ContentBuilder.Pictures;

/// <summary>A drawn picture.</summary>
/// <param name="Pixels">Four bytes each (red, green, blue, opacity), multiplied by their opacity, first row at the top.</param>
/// <param name="Size">Native size in canvas units.</param>
internal sealed record Picture(int Width, int Height, byte[] Pixels, Vector2 Size, Edges Border);
