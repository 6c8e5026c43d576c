namespace PexloGames;

/// <summary>Water in which nobody can stand. Tells the player why he comes no further, if it is what holds him or his mount.</summary>
sealed class DeepWater(JoyPawn joyPawn)
{
    const float secondsBetweenWords = 15;

    static readonly LayerMask water = LayerMask.Of("Targettable", "ClickableButNotTargettable");

    double toldAt = double.NegativeInfinity;

    /// <summary>The height of its surface above or just below a place. Null where one could stand.</summary>
    public static float? SurfaceAt(Vector3 place)
    {
        const float deepest = 30, near = 2.8f, wading = 2;
        if (Terrain.Active is null) return null;
        if (!Physics.Ray(place + Vector3.UnitY * deepest, -Vector3.UnitY, out var surface, deepest + near, water, accepts: WaterSplashTrigger.IsOn)) return null;

        var ground = Stroll.OnGround(place);
        return surface.Point.Y < ground.Y || Navigation.Sample(ground, out _, wading) ? null : surface.Point.Y;
    }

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
