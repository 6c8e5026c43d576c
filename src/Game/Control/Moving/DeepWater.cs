namespace PexloGames;

/// <summary>Tells the player why he comes no further, if it is deep water that holds him or his mount.</summary>
sealed class DeepWater(JoyPawn joyPawn)
{
    const float secondsBetweenWords = 15;

    double toldAt = double.NegativeInfinity;

    /// <summary>True if he stands in water, and the ground falls in this direction.</summary>
    public bool Lies(Vector3 way)
    {
        var here = joyPawn.Object.Position;
        return joyPawn.Model.Get<Splasher>() is { InWater: true } && Terrain.Active is { } land && land.HeightAt(here + way) < land.HeightAt(here);
    }

    public void TellWhy()
    {
        if (Time.SinceStart < toldAt + secondsBetweenWords) return;

        toldAt = Time.SinceStart;
        Tell.Player(Game.LocalRider?.MountedDino switch
        {
            { species: Species.Mosasaurus } => "Your Mosasaurus wants to dive, but you can't",
            { canFly: true } => "The water is too deep here. Rise with {Climb}, and fly over it",
            _ => "The water is too deep here",
        });
    }
}
