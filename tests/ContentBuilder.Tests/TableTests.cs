namespace Tarnmere.ContentBuilder.Tests;

public sealed class TableTests : ContentFixture
{
    const string Language = "Assets/Tables/Language.txt";

    [Fact]
    public void TextsAreJoinedByThemeAndLanguageAndShowInEnglishUntilTranslated()
    {
        Write("Tables/Language.txt/home.tsv", "KEY\tEnglish", "Buy\tBuy", "Fish\t{0} fish");
        Write("Tables/Language.txt/shop.tsv", "KEY\tEnglish\tThai", "Sell\tSell\tขาย");
        Write("Tables/Language.txt/German/home.tsv", "KEY\tGerman", "Fish\t{0} Fische");
        var lines = TextAt(Language).TrimEnd('\n').Split('\n');
        Assert.Equal("KEY\tEnglish\tJapanese\tGerman\tRussian\tPolish\tPortuguese\tFrench\tSpanish\tItalian\tKorean\tZht\tThai\tVietnamese", lines[1]);
        var rows = lines.Skip(2).Select(l => l.Split('\t')).ToDictionary(c => c[0]);
        Assert.Equal(["Buy", "Fish", "Sell"], rows.Keys.Order());
        Assert.Equal(("{0} Fische", "{0} fish", "ขาย"), (rows["Fish"][3], rows["Fish"][4], rows["Sell"][12]));
    }

    [Theory]
    [InlineData("Fish\tFische", "Fish, German: the places")]
    [InlineData("Fish\t{0} \U0001F41F", "Fish, German: its font has no character")]
    [InlineData("Fish\t{0} ปลา", "its font has no character")]
    [InlineData("Crab\tKrabbe", "Crab has no English text")]
    [InlineData("Fish\t{0}\tmore", "3 cells stand under 2 columns")]
    [InlineData("Fish\t{0} a\nFish\t{0} b", "Fish stands in")]
    public void FaultsInTextsAreReportedAtTheirSourceLine(string row, string message)
    {
        const string fonts = "Assets/AddressableAsset/Fonts/";
        Write("fonts.tsv", "address\tpackage\tfile",
            $"{fonts}Default.ttf\t@expo-google-fonts/m-plus-rounded-1c\t900Black/MPLUSRounded1c_900Black.ttf",
            $"{fonts}Thai.ttf\t@expo-google-fonts/noto-sans-thai\t900Black/NotoSansThai_900Black.ttf");
        Write("Tables/Language.txt/a.tsv", "KEY\tEnglish", "Fish\t{0} fish");
        Write("Tables/Language.txt/German.tsv", "KEY\tGerman", row);
        var fault = Assert.Single(Build().Faults);
        Assert.EndsWith("German.tsv", fault.File);
        Assert.Equal(row.Contains('\n') ? 3 : 2, fault.Line);
        Assert.Contains(message, fault.Message);
    }
}
