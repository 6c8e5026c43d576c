namespace PexloGames;

/// <summary>Whoever rides straight at an enemy has both bars in one place. The one over his own dinosaur steps aside.</summary>
public sealed class GivesWayToTarget : Component
{
    const float stepsPerSecond = 10;

    /// <summary>What of the overlay moves.</summary>
    public SceneObject sign = null!;

    /// <summary>Two bars that are this far apart can both be read.</summary>
    public Vector2 room = new(140, 56);

    float lift;

    protected override void Tick()
    {
        float wanted = WantedLift();
        if (Math.Abs(wanted - lift) < 0.1f) return;

        lift = Numbers.Lerp(lift, wanted, stepsPerSecond * Time.Delta);
        sign.LocalPosition = lift * Vector3.UnitY;
    }

    float WantedLift()
    {
        if (Game.LocalDinoBattleEntity?.Overlay.Object != Object) return 0;
        if (Game.LocalRider?.riderTargettingController.currentTargettable?.Object.Get<BattleEntity>()?.Overlay is not { IsVisible: true } other) return 0;

        // Downward, for above the target's bar stands its mark.
        var way = Object.LocalPosition - other.Object.LocalPosition;
        return MathF.Abs(way.X) < room.X && MathF.Abs(way.Y) < room.Y ? -room.Y - way.Y : 0;
    }
}
