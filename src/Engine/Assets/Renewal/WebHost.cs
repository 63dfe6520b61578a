using System.Net;
using System.Net.Http.Headers;
using System.Net.NetworkInformation;

namespace Tarnmere.Engine.Assets.Renewal;

/// <summary>A web address below which the files lie.</summary>
/// <param name="redirect">Changes the address of each request: to another host, for example.</param>
internal sealed class WebHost(Uri address, Func<Uri, Uri> redirect) : IContentHost
{
    static readonly HttpClient Client = new() { Timeout = TimeSpan.FromSeconds(20) };

    // This machine needs no network to reach itself.
    public bool IsReachable => address.IsLoopback || NetworkInterface.GetIsNetworkAvailable();

    public async Task<(Stream Content, long From)> Open(string name, long from, CancellationToken stop)
    {
        var request = new HttpRequestMessage(HttpMethod.Get, redirect(new Uri(address, name)));
        if (from > 0) request.Headers.Range = new RangeHeaderValue(from, null);
        var answer = await Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, stop);
        answer.EnsureSuccessStatusCode();
        return (await answer.Content.ReadAsStreamAsync(stop), answer.StatusCode == HttpStatusCode.PartialContent ? from : 0);
    }
}
