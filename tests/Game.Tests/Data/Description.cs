using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;

namespace Tarnmere.Game.Tests.Data;

/// <summary>Tells all that is saved of an object, line by line, and which places share one object: two that read the same are the same.</summary>
static class Description
{
    public static string Of(object? root)
    {
        var text = new StringBuilder();
        var seen = new Dictionary<object, int>(ReferenceEqualityComparer.Instance);
        Tell("", root);
        return text.ToString();

        void Tell(string place, object? value)
        {
            if (value is null or string or DateTime || value.GetType() is { IsPrimitive: true } or { IsEnum: true })
            {
                text.AppendLine($"{place} = {(value is DateTime time ? $"{time:O} {time.Kind}" : Convert.ToString(value, CultureInfo.InvariantCulture))}");
                return;
            }
            if (!value.GetType().IsValueType && !seen.TryAdd(value, seen.Count))
            {
                text.AppendLine($"{place} = {seen[value]}");
                return;
            }
            text.AppendLine(
                $"{place}: {value.GetType()}{(value is Array array ? string.Join('x', Enumerable.Range(0, array.Rank).Select(array.GetLength)) : "")}");
            if (value is IEnumerable list)
            {
                var number = 0;
                foreach (var entry in list) Tell($"{place}[{number++}]", entry);
                return;
            }
            for (var type = value.GetType(); type != null; type = type.BaseType)
                foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                    if (!field.IsDefined(typeof(NonSerializedAttribute))) Tell($"{place}.{field.Name}", field.GetValue(value));
        }
    }
}
