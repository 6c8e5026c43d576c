namespace PexloGames.Tests;

public class SpreadsheetTests
{
    static readonly string[][] sheet = [["Kind", "Level", "Flies", "Speed"], ["Raptor", "3", "0", "12.5"], ["Kind", "Level", "Flies", "Speed"],
        ["Pteranodon", "-1", "2", "1e1"]];

    [Fact]
    public void A_column_is_read_without_its_titles()
    {
        Assert.Equal(["Raptor", "Pteranodon"], SpreadsheetUtility.ImportStrings(sheet, "Kind"));
        Assert.Equal([3, -1], SpreadsheetUtility.ImportInts(sheet, "Level"));
        Assert.Equal([false, true], SpreadsheetUtility.ImportBools(sheet, "Flies"));
        Assert.Equal([12.5f, 10], SpreadsheetUtility.ImportFloats(sheet, "Speed"));
        Assert.Throws<ArgumentException>(() => SpreadsheetUtility.ImportInts(sheet, "Weight"));
    }
}
