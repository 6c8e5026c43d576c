namespace PexloGames;

/// <summary>
/// Makes it evening in an area. When the story has continued and the player is far away, it becomes day again. Only colours change: if
/// the sun moved, all shadows would have to be calculated again.
/// </summary>
public sealed class Evening : Component
{
    const float secondsToFall = 5, farDistance = 110;

    readonly record struct Light(Colour Horizon, Colour Middle, Colour Zenith, Colour Glow, Vector3 FromAbove, Colour Sun, float Strength, float Lamps)
    {
        public static Light Of(Sky sky) => new(sky.horizon, sky.middle, sky.zenith, sky.glow, sky.lightFromAbove, sky.sun!.colour, sky.sun.strength, sky.lamps);

        public Light Toward(Light to, float share) =>
            new(Horizon.Toward(to.Horizon, share), Middle.Toward(to.Middle, share), Zenith.Toward(to.Zenith, share), Glow.Toward(to.Glow, share),
            Vector3.Lerp(FromAbove, to.FromAbove, share), Sun.Toward(to.Sun, share), float.Lerp(Strength, to.Strength, share), float.Lerp(Lamps, to.Lamps, share));

        public void Give(Sky sky)
        {
            (sky.horizon, sky.middle, sky.zenith, sky.glow, sky.lightFromAbove) = (Horizon, Middle, Zenith, Glow, FromAbove);
            (sky.sun!.colour, sky.sun.strength, sky.lamps) = (Sun, Strength, Lamps);
            if (sky.Object.Scene == Scenes.Active) Fog.Colour = Horizon;
        }
    }

    public Sky sky = null!;
    public Colour horizon, middle, zenith, glow, sunlight;
    public Vector3 lightFromAbove;
    public float strength;

    Light day;
    QuestData? reason;
    float share;
    bool isOver;

    static QuestData? Story => OversightModel.Instance.StoryQuestController.QuestsModel?.GetCurrentQuestGroup();

    protected override void OnEnabled() => (day, reason, share, isOver) = (Light.Of(sky), Story, 0, false);

    protected override void Tick()
    {
        isOver |= Story != reason && Game.LocalRider is { } player && Vector3.Distance(player.Object.Position, Object.Position) > farDistance;
        if (share == (isOver ? 0 : 1)) return;

        share = Math.Clamp(share + (isOver ? -1 : 1) * Time.Delta / secondsToFall, 0, 1);
        day.Toward(new(horizon, middle, zenith, glow, lightFromAbove, sunlight, strength, 1), share).Give(sky);
        if (share == 0) Object.ActiveSelf = false;
    }

    protected override void OnDisabled()
    {
        if (sky.IsAlive) day.Give(sky);
    }
}
