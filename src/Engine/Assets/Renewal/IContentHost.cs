namespace Tarnmere.Engine.Assets.Renewal;

/// <summary>A place that serves the files of a folder of built content.</summary>
internal interface IContentHost
{
    /// <summary>Whether asking makes sense at all: the device has a network, the folder exists.</summary>
    bool IsReachable { get; }

    /// <summary>Opens a file. It may begin at its start although a later place was asked for; the result says where it begins.</summary>
    Task<(Stream Content, long From)> Open(string name, long from, CancellationToken stop);
}
