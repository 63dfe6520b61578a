using Tarnmere.Game.Core;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Tests.Data.Tables;

public sealed class TableReaderTests : EngineFixture
{
    sealed class Row : TableData<int>
    {
        public string Name = "unnamed";
        public int Count = 7;
        public float Rate = 0;
        public int[]? Ids = null;
        public SerializeVector2 Place = default;
        public SerializeVector2[]? Gifts = [];
        public SerializeFloatVector2[]? Steps = [];
        public SerializeStrVector2 Icon = default;
        public bool IsRuntime = true;
    }

    [Fact]
    public void ARowTakesItsCellsByTheNamesOfTheColumns()
    {
        var row = Read("ID\tCount\tname\tName\t\tRate\tIsRuntime\tMore", "007\t 12 \tsmall\t a \"b\" \tx\t1,250.5e0\tFalse")[7];
        Assert.Equal((7, 12, " a \"b\" ", 1250.5f, true), (row.MainKey, row.Count, row.Name, row.Rate, row.IsRuntime));
    }

    [Fact]
    public void AShortLineLeavesTheOtherFieldsAlone()
    {
        var row = Read("ID\tName\tCount", "1\tBoat")[1];
        Assert.Equal(("Boat", 7), (row.Name, row.Count));
    }

    [Theory]
    // The second column says whether the cell is worth a warning.
    [InlineData("Count", "", false, "0")]
    [InlineData("Count", "many", true, "0")]
    [InlineData("Rate", "0.5", false, "0.5")]
    [InlineData("Ids", "", false, "none")]
    [InlineData("Ids", "0", false, "0")]
    [InlineData("Ids", "3||x|4", true, "3 0 0 4")]
    [InlineData("Place", "0", false, "0,0")]
    [InlineData("Place", "-5=8=9", false, "-5,8")]
    [InlineData("Place", "5", true, "0,0")]
    [InlineData("Place", "5=", true, "0,0")]
    [InlineData("Gifts", "", false, "none")]
    [InlineData("Gifts", "0", false, "none")]
    [InlineData("Gifts", "2=30|3=1", false, "2,30 3,1")]
    [InlineData("Gifts", "2=30|3|", true, "2,30 0,0 0,0")]
    [InlineData("Steps", "190=2.5|400=3", false, "190,2.5 400,3")]
    [InlineData("Icon", "", false, "none")]
    [InlineData("Icon", "0", false, "0/")]
    [InlineData("Icon", "bream=Fish=x", false, "bream/Fish")]
    public void CellsAreReadByTheKindOfTheirField(string column, string cell, bool isBroken, string value)
    {
        var row = Read($"ID\t{column}", $"1\t{cell}\tmore")[1];
        Assert.Equal(value, column switch
        {
            "Count" => Shown(row.Count),
            "Rate" => Shown(row.Rate),
            "Ids" => row.Ids == null ? "none" : string.Join(' ', row.Ids),
            "Place" => row.Place.ToString(),
            "Gifts" => row.Gifts == null ? "none" : string.Join(' ', row.Gifts),
            "Steps" => string.Join(' ', row.Steps!.Select(s => $"{Shown(s.x)},{Shown(s.y)}")),
            _ => row.Icon.x == null ? "none" : $"{row.Icon.x}/{row.Icon.y}",
        });
        Assert.Equal(isBroken ? [$"Warning: Table Boats, row 1, {column}: \"{cell}\" cannot be read."] : [], Logged);

        static string Shown(float number) => number.ToString(System.Globalization.CultureInfo.InvariantCulture);
    }

    [Fact]
    public void LineEndsOfAnotherSystemAndEmptyLinesChangeNothing()
    {
        var rows = TableReader.Read<int, Row>("Boats", "Boats\r\nID\tName\r\n\n2\tCanoe\r\n\n\n1\tFerry\r\n\r\n");
        // A line that is not quite empty is a row without anything in it.
        Assert.Equal([(2, "Canoe"), (1, "Ferry"), (0, "unnamed")], rows.Select(r => (r.Key, r.Value.Name)));
    }

    [Fact]
    [ExpectsError("重复使用")]
    public void TheFirstOfTwoRowsWithOneKeyCounts()
    {
        Assert.Equal("Canoe", Read("ID\tName", "1\tCanoe", "01\tFerry").Values.Single().Name);
        Assert.Equal(["Error: 1重复使用   第3行 tableBoats"], Logged);
    }

    [Theory]
    [InlineData("")]
    [InlineData("Boats\n")]
    [InlineData("Boats\nID\tName")]
    public void ATableWithoutRowsIsEmpty(string text) => Assert.Empty(TableReader.Read<int, Row>("Boats", text));

    static Dictionary<int, Row> Read(params string[] lines) => TableReader.Read<int, Row>("Boats", "Boats\n" + string.Join('\n', lines));
}
