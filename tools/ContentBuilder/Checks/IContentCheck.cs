namespace Tarnmere.ContentBuilder.Checks;

/// <summary>Checks the content as a whole, after every file has been read by itself.</summary>
public interface IContentCheck
{
    void Run(ContentView content);
}
