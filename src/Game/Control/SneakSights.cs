namespace PexloGames;

/// <summary>
/// Shows the field of view of the nearest wild dinosaurs as lines on the ground while the player sneaks. The line of a dinosaur that
/// sees him turns red.
/// </summary>
public sealed class SneakSights : Component
{
    const float mostDistance = 45, degreesPerPoint = 6, aboveGround = 0.3f;
    const string explainedKey = "KnowsSneakSights";

    /// <summary>One line for each dinosaur, beginning with the nearest.</summary>
    public LineRenderer[] lines = [];
    public Colour unseen = Colour.White, seen = Colour.White;

    readonly List<(float Distance, AngleBasedDetection Eyes)> watchers = [];
    bool isExplained;

    protected override void Tick()
    {
        watchers.Clear();
        if (Game.LocalRider is { MountedDino: null, joyPawn.JoyMovementStyle: MovementStyle.SNEAKING } rider
            && PlayerScreen.IsShowingView(ViewNames.Follow) && DialogueManager.Instance is not { IsRunning: true })
            for (int i = 0; i < BattleEntity.All.Count; i++)
                if (BattleEntity.All[i].Alive() is { IsDead: false, Owner: null } animal && animal.Object.Get<AngleBasedDetection>() is { IsActive: true } eyes
                    && Vector3.Distance(animal.Object.Position, rider.Object.Position) is < mostDistance and var distance)
                    watchers.Add((distance, eyes));

        watchers.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        for (int i = 0; i < lines.Length; i++)
            if (i < watchers.Count) Draw(watchers[i].Eyes, lines[i]);
            else lines[i].PointCount = 0;
        if (watchers.Count > 0) Explain();
    }

    /// <summary>Once, when he can read it.</summary>
    void Explain()
    {
        if (isExplained || !PlayerScreen.IsPlayerFree) return;

        isExplained = true;
        if (Preferences.Plain.GetBool(explainedKey)) return;

        Preferences.Plain.SetBool(explainedKey, true);
        Tell.News("The white line shows how far it can see. Go round it, and come from behind", () => watchers.Count > 0);
    }

    void Draw(AngleBasedDetection eyes, LineRenderer line)
    {
        var (here, reach, half) = (eyes.Object.Position, MathF.Sqrt(eyes.detectionRangeSqrd), eyes.fieldOfViewAngle / 2);
        int parts = (int)MathF.Ceiling(2 * half / degreesPerPoint);
        line.PointCount = parts + 1;
        for (int i = 0; i <= parts; i++)
        {
            var at = here + Vector3.Transform((eyes.Object.Forward with { Y = 0 }).Normalised() * reach, Turn.Yaw(half * (2f * i / parts - 1)));
            if (Terrain.Active is { } land) at.Y = land.Object.Position.Y + land.HeightAt(at);
            line.SetPoint(i, at + Vector3.UnitY * aboveGround);
        }
        line.colours = Gradient.Between(eyes.Target is null ? unseen : seen, eyes.Target is null ? unseen : seen);
    }
}
