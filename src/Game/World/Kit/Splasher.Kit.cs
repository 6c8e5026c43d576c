namespace PexloGames;

public partial class Splasher
{
    public float rearSplashOffset;

    [ByName]
    public void ExitWater() => inWater = false;
}
