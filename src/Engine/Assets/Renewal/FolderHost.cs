namespace Tarnmere.Engine.Assets.Renewal;

/// <summary>A folder on this machine or in its network.</summary>
internal sealed class FolderHost(string folder) : IContentHost
{
    public bool IsReachable => Directory.Exists(folder);

    public Task<(Stream Content, long From)> Open(string name, long from, CancellationToken stop)
    {
        var file = File.OpenRead(Path.Combine(folder, name));
        file.Position = from;
        return Task.FromResult<(Stream, long)>((file, from));
    }
}
