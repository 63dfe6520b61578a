using Tarnmere.Engine.Text;

namespace Tarnmere.Engine.Tests.Text;

public class TextsTests : EngineFixture
{
    public TextsTests() => Host.Texts.Table = new Table();

    sealed class Table : ITextTable
    {
        public string? Find(string key, string language) => (key, language) switch
        {
            ("Hello", "English") => "Hello",
            ("Hello", "German") => "Hallo",
            ("Hello", "Korean") => "안녕",
            ("Cost", "English") => "{0} of {1}",
            ("Cost", "German") => "{1}, davon {0}",
            _ => null,
        };
    }

    [Theory]
    [InlineData("{0} of {1}", "3", "7", "3 of 7")]
    [InlineData("{1} before {0}", "3", "7", "7 before 3")]
    [InlineData("{0} of {1}", "{1}", "7", "{1} of 7")]
    [InlineData("{0} of {1}", "3", null, "3 of {1}")]
    [InlineData("{0} of {1}", null, "7", "{0} of 7")]
    [InlineData("{ {0 {} }{0}{", "3", "7", "{ {0 {} }3{")]
    public void ArgumentsNeverFail(string text, string? first, string? second, string expected) =>
        Assert.Equal(expected, Texts.Format(text, first, second));

    [Fact]
    public void LabelsFollowTheLanguage()
    {
        var shown = new Node("a", Root).Add(new Label { Key = "Hello" });
        var hidden = new Node("b", Root).Add(new Label { Key = "Cost" });
        hidden.SetArguments("3", "7");
        var unknown = new Node("c", Root).Add(new Label { Text = "as it was", Key = "NoSuchKey" });
        hidden.Node.Active = false;
        Assert.Equal(("Hello", "3 of 7", "as it was"), (shown.Text, hidden.Text, unknown.Text));

        Host.Texts.Language = "German";
        hidden.Node.Active = true;
        Assert.Equal(("Hallo", "7, davon 3", "as it was"), (shown.Text, hidden.Text, unknown.Text));

        // Not translated yet: English.
        Host.Texts.Language = "Korean";
        Assert.Equal(("안녕", "3 of 7"), (shown.Text, hidden.Text));

    }

    [Fact]
    public void ATextSetByHandStaysUntilTheLanguageChanges()
    {
        var label = new Node("a", Root).Add(new Label { Key = "Hello" });
        label.Text = "Sold out";
        Assert.Equal("Sold out", label.Text);
        Host.Texts.Language = "German";
        Assert.Equal("Hallo", label.Text);

        label.Node.Active = false;
        Host.Texts.Language = "English";
        label.Text = "Sold out again";
        label.Node.Active = true;
        Assert.Equal("Sold out again", label.Text);
    }

    [Theory]
    [InlineData(0, false, "00:00")]
    [InlineData(5405.9, false, "90:05")]
    [InlineData(5405.9, true, "01:30:05")]
    [InlineData(-3, false, "00:00")]
    public void TimesAreWrittenForCounters(double seconds, bool withHours, string expected)
    {
        var label = new Node("a", Root).Add(new Label());
        label.SetTime(seconds, withHours);
        Assert.Equal(expected, label.Text);
    }
}
