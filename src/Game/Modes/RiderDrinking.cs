namespace PexloGames;

/// <summary>Lets the rider's dinosaur drink.</summary>
[Unfinished("nobody drinks")]
public sealed class RiderDrinking(Rider rider)
{
    public Rider Rider => rider;

    public void Update() { }
    public void PerformDrink(TargettableWater targettableWater) { }
}
