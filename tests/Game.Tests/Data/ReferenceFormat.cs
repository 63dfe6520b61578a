using System.Reflection;
using System.Runtime.Serialization;
using System.Runtime.Serialization.Formatters.Binary;
using System.Text.RegularExpressions;
using Tarnmere.Game.Data;

#pragma warning disable SYSLIB0011, SYSLIB0050 // The reference for the format of our saves. It reads only what tests have written.

namespace Tarnmere.Game.Tests.Data;

/// <summary>The save format as the platform's own serialiser writes and reads it.</summary>
static partial class ReferenceFormat
{
    static readonly BinaryFormatter Formatter = new() { Binder = new PlainNames() };

    public static byte[] Write(object section)
    {
        using var file = new MemoryStream();
        Formatter.Serialize(file, section);
        return file.ToArray();
    }

    public static object Read(byte[] file) => Formatter.Deserialize(new MemoryStream(file));

    /// <summary>The game's classes go by their plain names.</summary>
    sealed partial class PlainNames : SerializationBinder
    {
        static readonly Assembly Game = typeof(PlayerDataManager).Assembly;
        static readonly ILookup<string, Type> Types = Game.GetTypes().Where(static t => !t.IsNested).ToLookup(static t => t.Name);

        public override void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
        {
            (assemblyName, typeName) = (null, null);
            if (serializedType.Assembly == Game) (assemblyName, typeName) = ("Tarnmere.Game", serializedType.Name);
        }

        public override Type BindToType(string assemblyName, string typeName)
        {
            if (Types[typeName].FirstOrDefault() is { } plain) return plain;
            var name = GameType().Replace(typeName, static m => $"[{Types[m.Groups[1].Value].First().FullName}{m.Groups[2].Value}, {Game.FullName}]");
            return Type.GetType(name, throwOnError: false) ?? Type.GetType($"{name}, System.Collections", throwOnError: true)!;
        }

        [GeneratedRegex(@"\[(\w+)((?:\[,*\])*), Tarnmere\.Game\]")]
        private static partial Regex GameType();
    }
}
