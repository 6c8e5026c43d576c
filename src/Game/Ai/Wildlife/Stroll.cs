namespace PexloGames;

/// <summary>How those go who need no ways: straight over the land as it lies.</summary>
static class Stroll
{
    const float turnsBy = 160, turnsFasterBy = 30;

    public static Vector3 OnGround(Vector3 place) => Terrain.Active is { } land ? place with { Y = land.Object.Position.Y + land.HeightAt(place) } : place;

    /// <summary>Seen from above.</summary>
    public static float Distance(Vector3 from, Vector3 to) => ((to - from) with { Y = 0 }).Length();

    /// <summary>One step. Who is fast turns fast.</summary>
    public static void Toward(SceneObject who, Vector3 goal, float pace)
    {
        who.Rotation = Turn.Toward(who.Rotation, Turn.Look((goal - who.Position) with { Y = 0 }), (turnsBy + turnsFasterBy * pace) * Time.Delta);
        who.Position = OnGround(who.Position + who.Forward * (pace * Time.Delta));
    }
}
