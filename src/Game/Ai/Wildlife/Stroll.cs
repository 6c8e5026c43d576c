namespace PexloGames;

/// <summary>Movement for background animals and people, who walk straight over the ground without a path.</summary>
static class Stroll
{
    const float turnSpeed = 160, turnSpeedPerPace = 30;

    public static Vector3 OnGround(Vector3 place) => Terrain.Active is { } land ? place with { Y = land.Object.Position.Y + land.HeightAt(place) } : place;

    /// <summary>The horizontal distance.</summary>
    public static float Distance(Vector3 from, Vector3 to) => ((to - from) with { Y = 0 }).Length();

    /// <summary>Moves by one frame. Faster characters also turn faster.</summary>
    public static void Toward(SceneObject who, Vector3 goal, float pace)
    {
        who.Rotation = Turn.Toward(who.Rotation, Turn.Look((goal - who.Position) with { Y = 0 }), (turnSpeed + turnSpeedPerPace * pace) * Time.Delta);
        who.Position = OnGround(who.Position + who.Forward * (pace * Time.Delta));
    }
}
