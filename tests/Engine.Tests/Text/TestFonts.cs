using Tarnmere.Engine.Text;

namespace Tarnmere.Engine.Tests.Text;

/// <summary>The real fonts, straight from the packages that the content builder restores.</summary>
public static class TestFonts
{
    static readonly (string Address, string File)[] Files =
    [
        ("Default", "m-plus-rounded-1c/800ExtraBold/MPLUSRounded1c_800ExtraBold.ttf"),
        ("DefaultBlack", "m-plus-rounded-1c/900Black/MPLUSRounded1c_900Black.ttf"),
        ("Korean", "noto-sans-kr/800ExtraBold/NotoSansKR_800ExtraBold.ttf"),
        ("KoreanBlack", "noto-sans-kr/900Black/NotoSansKR_900Black.ttf"),
        ("Zht", "noto-sans-tc/800ExtraBold/NotoSansTC_800ExtraBold.ttf"),
        ("ZhtBlack", "noto-sans-tc/900Black/NotoSansTC_900Black.ttf"),
        ("Thai", "noto-sans-thai/800ExtraBold/NotoSansThai_800ExtraBold.ttf"),
        ("ThaiBlack", "noto-sans-thai/900Black/NotoSansThai_900Black.ttf"),
    ];

    static readonly string Folder = Path.Combine(ProjectFolder.Path, "tools/ContentBuilder/node_modules/@expo-google-fonts");

    public static void Install(Host host)
    {
        foreach (var (address, file) in Files)
            host.Assets.Provide($"{Fonts.Folder}{address}.ttf", new Typeface(address, Path.Combine(Folder, file)));
    }
}
