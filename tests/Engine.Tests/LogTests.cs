namespace Tarnmere.Engine.Tests;

public class LogTests
{
    [Fact]
    public void ALogLineThatCannotBeWrittenIsLost()
    {
        var error = Console.Error;
        ProcessState.Reset();
        using var full = new StreamWriter(new FullDisk()) { AutoFlush = true };
        Console.SetError(full);
        try { Log.Info("lost"); }
        finally { Console.SetError(error); }
    }

    sealed class FullDisk : MemoryStream
    {
        public override void Write(ReadOnlySpan<byte> buffer) => throw new IOException("No space left on device");
        public override void Write(byte[] buffer, int offset, int count) => throw new IOException("No space left on device");

        // The writer tries the rest once more when it is closed.
        public override void Close() { }
    }
}
