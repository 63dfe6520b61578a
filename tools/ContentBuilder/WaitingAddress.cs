namespace Tarnmere.ContentBuilder;

/// <summary>An address, or a folder that ends in "/", that does not exist yet and may be referenced anyway.</summary>
internal sealed record WaitingAddress(string Address, SourceFile List, int Line)
{
    public bool Covers(string address) => Address.EndsWith('/') ? address.StartsWith(Address, StringComparison.Ordinal) : address == Address;
}
