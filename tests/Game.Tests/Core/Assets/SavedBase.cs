using System.Runtime.Serialization.Formatters.Binary;
using Tarnmere.Game.Data;

/// <summary>What a saved base section looks like to the check of the content. The class name is the one in the files.</summary>
[Serializable]
sealed class BaseData
{
    public Dictionary<AttrType, int>? mPlayerMoney;

    public static byte[] Save(object? section)
    {
        var file = new MemoryStream();
#pragma warning disable SYSLIB0011 // The reference for the format of our saves; it writes here and reads nothing.
        new BinaryFormatter().Serialize(file, section!);
#pragma warning restore SYSLIB0011
        return file.ToArray();
    }

    public static byte[] WithLevel(int level) => Save(new BaseData { mPlayerMoney = new() { [AttrType.gold] = 700, [AttrType.lv] = level } });
}
