namespace PexloGames;

/// <summary>Shows numbers and words that float up from a fighter. Its labels are used again after they have faded.</summary>
public sealed class FloatingDamageOverlay : Component
{
    const float numberScale = 2, numberSeconds = 1.5f, messageSeconds = 5;
    const float appearSeconds = 0.33f, whitenSeconds = 0.5f, fadeFrom = 1, fadeSeconds = 1, punchSeconds = 1, punchElasticity = 0.5f, rise = 90;
    const float secondsToCatchEye = 0.5f;
    const int nearestDrift = 20, farthestDrift = 150, punchVibrato = 3;

    /// <summary>What the punch adds to the scale. Neighbours leave room for it.</summary>
    const float swelling = 1;

    /// <summary>Numbers move faster than words, so they start higher by this height.</summary>
    const float lineHeight = 31;

    /// <summary>What happens to others than the player's target is written smaller.</summary>
    const float briefScale = 0.7f;

    /// <summary>A label with a sprite below it in the hierarchy.</summary>
    public Template labelPrefab = null!;
    public Colour damageColor = new(1, 0, 0), healColor = new(0, 1, 0);

    /// <summary>Squared distance beyond which no numbers are shown.</summary>
    public float showDistanceSqr = 900;

    static UIOverlayDisplayer? Signs => MainSceneUIManager.Instance?.uiOverlayDisplayer.Alive();

    UIFollowTarget? Follower => (Object.Get<UIFollowTarget>() ?? Object.Parent?.Get<UIFollowTarget>()).Alive();

    readonly Queue<Label> pool = [];
    readonly List<Label> spawnedLabels = [];
    readonly Lines numbers = new(first: 2, step: 1), words = new(first: 1, step: -1);

    public bool ShouldShow()
    {
        if (Follower is not { } follower) return true;
        return follower.target.Alive() is { } target && GameCamera.Instance is { } eye
            && Vector3.DistanceSquared(target.Position, eye.Object.Position) < showDistanceSqr;
    }

    public void SpawnDamage(float damageValue, string sourceIcon) =>
        Fly(Terms.Number(damageValue), damageColor, numberScale, numberSeconds, numbers.Next(), Drift, sourceIcon);

    public void SpawnHeal(float healValue) =>
        Fly("+" + Terms.Number(healValue), healColor, numberScale, numberSeconds, numbers.Next(), Drift);

    /// <summary>Words are long, so they rise straight up. Otherwise those of two neighbours would cover each other.</summary>
    public void SpawnMessage(string message, Colour color, float scale) => Fly(message, color, scale, messageSeconds, words.Next(), 0);

    /// <summary>A film, a page, a popup or another view ends what still flies, also of a bar that is gone already.</summary>
    protected override void OnCreated()
    {
        Hear(Signs?.Hidden, End);
        Hear(PlayerScreen.Instance?.OnViewChanged, (_, _) => End());
    }

    protected override void OnDestroyed()
    {
        Tweens.Kill(Id);
        foreach (var label in spawnedLabels)
            if (label.IsAlive) Objects.Destroy(label.Object);
    }

    void End() => Tweens.Kill(Id, complete: true);

    /// <summary>The label is not a child of the health bar, so that it stays visible when the bar disappears.</summary>
    void Fly(string text, Colour colour, float scale, float seconds, int line, float drift, string icon = "")
    {
        if (Signs is { showingOverlays: false } || Follower is { IsAllowed: false }) return;

        if (Object.Get<BattleEntityOverlay>() is { IsBrief: true }) scale *= briefScale;
        var label = NextLabel();
        var flying = label.Object;
        flying.ActiveSelf = true;
        flying.LocalScale = new Vector3(scale);
        label.PutAt(new(Object.LocalPosition.X, Object.LocalPosition.Y + line * lineHeight));
        label.text = text;
        label.Colour = colour;
        label.alpha = 0;
        flying.GetBelow<Sprite>(alsoInactive: true)?.sprite = icon;

        var way = new Vector3(drift, rise, 0);
        if (Object.GetAbove<OverlayCrowd>() is { } crowd)
        {
            float slow = MathF.Pow(2, -10 * secondsToCatchEye / seconds); // the share of the way on which somebody reads it already
            var room = label.WrittenSize * (scale + swelling) + new Vector2(0, slow * rise);
            flying.LocalPosition += new Vector3(crowd.MakeRoomFor(flying.Position + way * (1 - slow / 2), room), 0);
        }
        Tweens.Sequence()
            .Append(label.FadeTo(1, appearSeconds).With(Ease.OutExpo))
            .Append(label.ColourTo(Colour.White, whitenSeconds))
            .Insert(0, flying.MoveLocalTo(flying.LocalPosition + way, seconds).With(Ease.OutExpo))
            .Insert(0, flying.PunchScale(new Vector3(swelling), punchSeconds, punchVibrato, punchElasticity))
            .Insert(fadeFrom, label.FadeTo(0, fadeSeconds).With(Ease.OutExpo))
            .OnComplete(() =>
            {
                flying.ActiveSelf = false;
                pool.Enqueue(label);
            }).As(Id);
    }

    static float Drift => Chance.Range(nearestDrift, farthestDrift);

    Label NextLabel()
    {
        if (pool.TryDequeue(out var idle)) return idle;

        var made = Interface.AddChild(Object.Parent!, labelPrefab).Get<Label>()!;
        spawnedLabels.Add(made);
        return made;
    }

    /// <summary>Places labels that appear together on separate lines, so that two numbers are not read as one.</summary>
    sealed class Lines(int first, int step)
    {
        const double togetherSeconds = 0.4;
        const int most = 3;

        double last = double.NegativeInfinity;
        int taken;

        public int Next()
        {
            taken = Time.SinceStart - last < togetherSeconds ? (taken + 1) % most : 0;
            last = Time.SinceStart;
            return first + step * taken;
        }
    }
}
