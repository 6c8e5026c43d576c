namespace PexloGames;

public partial class Splasher
{
    [ByName]
    public void ExitWater() => inWater = false;
}
