namespace PexloGames;

/// <summary>
/// An <see cref="Extra"/> that races the player for a part of the way. It waits for him at the beginning, keeps a little ahead of him however
/// fast he is, and stays at the end.
/// </summary>
public sealed class Racer : Component
{
    const float startDistance = 28, arrivalDistance = 2.5f, topSpeed = 17, acceleration = 9, turnSpeed = 120;

    /// <summary>How far ahead it would like to be, and the speed for each unit that it lacks.</summary>
    const float lead = 15, eagerness = 2;

    /// <summary>Where it runs, as places of the area.</summary>
    public Vector3[] way = [];

    Extra runner = null!;
    int next;
    bool isOff;

    protected override void OnStarted() => runner = Object.Get<Extra>()!;

    protected override void Tick()
    {
        if (Game.LocalRider is not { } rival) return;

        isOff |= Stroll.Distance(rival.Object.Position, Object.Position) < startDistance;
        if (next < way.Length && Stroll.Distance(way[next], Object.Position) < arrivalDistance) next++;
        float wanted = 0;
        if (isOff && next < way.Length)
        {
            Object.Rotation = Turn.Toward(Object.Rotation, Turn.Look((way[next] - Object.Position) with { Y = 0 }), turnSpeed * Time.Delta);
            float ahead = Vector3.Dot(Object.Position - rival.Object.Position, Object.Forward);
            wanted = Math.Clamp((lead - ahead) * eagerness, 0, topSpeed);
        }
        runner.speed = Numbers.Toward(runner.speed, wanted, acceleration * Time.Delta);
    }
}
