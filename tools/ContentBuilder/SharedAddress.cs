namespace Tarnmere.ContentBuilder;

/// <summary>A second address for content that lies elsewhere; for all of a folder when both end in "/".</summary>
internal sealed record SharedAddress(string From, string To, SourceFile List, int Line)
{
    public bool Covers(string address) => From.EndsWith('/') ? address.StartsWith(From, StringComparison.Ordinal) : address == From;
}
