namespace Tarnmere.ContentBuilder;

/// <summary>An alias for content at another address; for a whole folder when both end in "/".</summary>
internal sealed record SharedAddress(string From, string To, SourceFile List, int Line)
{
    public bool Covers(string address) => From.EndsWith('/') ? address.StartsWith(From, StringComparison.Ordinal) : address == From;
}
