namespace PexloGames;

/// <summary>Lets somebody get up and trot away from the player. It goes on until he is destroyed.</summary>
public sealed class Departure : Component
{
    const float secondsToRise = 2, trotSpeed = 6, acceleration = 2.5f;

    /// <summary>The length of one straight part of the way, and the distance to its end at which the next one is looked for.</summary>
    const float partOfWay = 22, arrivalDistance = 3;

    static ReadOnlySpan<float> turnsAside => [0, 40, -40, 80, -80, 130, -130, 180];

    protected override void OnStarted() => Start(Leaving());

    IEnumerator<Wait> Leaving()
    {
        var animator = Object.Get<Animator>().Alive();
        yield return Wait.Seconds(secondsToRise);
        var goal = FreeLandAhead();
        for (float pace = 0; ; pace = MathF.Min(trotSpeed, pace + acceleration * Time.Delta))
        {
            if (Stroll.Distance(Object.Position, goal) < arrivalDistance) goal = FreeLandAhead();
            Stroll.Toward(Object, goal, pace);
            animator?.SetFloat(AnimationManager.VELY, pace);
            yield return Wait.NextFrame;
        }
    }

    /// <summary>A place to go to, in the direction away from the player as far as the ground allows.</summary>
    Vector3 FreeLandAhead()
    {
        var from = Game.LocalRider?.Object.Position ?? Object.Position - Object.Forward;
        var away = ((Object.Position - from) with { Y = 0 }).Normalised() * partOfWay;
        foreach (float aside in turnsAside)
        {
            var place = Stroll.OnGround(Object.Position + Vector3.Transform(away, Turn.Yaw(aside)));
            if (Navigation.IsStraight(Object.Position, place, Navigation.AllAreas)) return place;
        }
        return Object.Position + away;
    }
}
