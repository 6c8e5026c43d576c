namespace PexloGames;

/// <summary>
/// Makes it evening in an area. When the story has gone on to something that happens by day and the player is far away, it becomes day again.
/// Only colours change: if the sun moved, all shadows would have to be calculated again.
/// </summary>
public sealed class Evening : Component
{
    const float farDistance = 110, secondsToRise = 18, nearlyDark = 0.95f;

    /// <summary>The latest one colours the sky. An earlier one only waits until its own things may go.</summary>
    static readonly PerGame<Evening?> live = new(() => null);

    readonly record struct Light(Colour Horizon, Colour Middle, Colour Zenith, Colour Glow, Vector3 FromAbove, Colour Sun, float Strength, float Lamps)
    {
        public static Light Of(Sky sky) => new(sky.horizon, sky.middle, sky.zenith, sky.glow, sky.lightFromAbove, sky.sun!.colour, sky.sun.strength, sky.lamps);

        public Light Toward(Light to, float share) =>
            new(Horizon.Toward(to.Horizon, share), Middle.Toward(to.Middle, share), Zenith.Toward(to.Zenith, share), Glow.Toward(to.Glow, share),
            Vector3.Lerp(FromAbove, to.FromAbove, share), Sun.Toward(to.Sun, share), float.Lerp(Strength, to.Strength, share), float.Lerp(Lamps, to.Lamps, share));

        public void Give(Sky sky)
        {
            sky.horizon = Horizon;
            sky.middle = Middle;
            sky.zenith = Zenith;
            sky.glow = Glow;
            sky.lightFromAbove = FromAbove;
            sky.sun!.colour = Sun;
            sky.sun.strength = Strength;
            sky.lamps = Lamps;
            if (sky.Object.Scene == Scenes.Active) Fog.Colour = Horizon;
        }
    }

    public Sky sky = null!;
    public Colour horizon, middle, zenith, glow, sunlight;
    public Vector3 lightFromAbove;
    public float strength, secondsToFall = 5;

    /// <summary>True if the player is to use the light that is left: none of it goes while he listens to what he is asked for.</summary>
    public bool waitsForTalk;

    Light day;
    QuestData? group;
    float share;
    bool isWanted, isForFilm, isOver;

    /// <summary>From 0 by day to 1 when it is dark.</summary>
    public float Darkness => share;

    /// <summary>The colour that far land has now, where the air has one of its own by day.</summary>
    public static Colour Haze(Colour byDay) => live.Value.Alive() is { } now ? byDay.Toward(now.horizon, now.share) : byDay;

    static QuestData? Story => OversightModel.Instance.StoryQuestController.QuestsModel?.GetCurrentQuestGroup();

    /// <summary>True if what the story now asks for switches this evening on too.</summary>
    bool IsStillWanted => Object.GetAbove<ToggleGameObjectsActivation>()?.Object is { } place
        && group?.RepeatableQuestActivations.OfType<InSceneRefActivation>().Any(activation => activation.inSceneActivationRef.Resolve() == place) == true;

    /// <summary>Makes it dark for a film that the game ended before. The story may have gone on since this evening began.</summary>
    public void GoOn()
    {
        if (!Object.ActiveSelf)
        {
            Object.ActiveSelf = true;
            (isWanted, isForFilm) = (false, true);
        }
        share = Math.Max(share, nearlyDark);
    }

    protected override void OnEnabled()
    {
        (day, share) = live.Value.Alive() is { } earlier && earlier.sky == sky ? (earlier.day, Math.Min(earlier.share, nearlyDark)) : (Light.Of(sky), 0);
        if (LoadingScreenController.Instance is { IsShowing: true } && !waitsForTalk && !QuestDialogueHandler.IsTalkAhead) share = nearlyDark; // it fell before he left
        group = Story;
        live.Value = this;
        isWanted = true;
        isForFilm = isOver = false;
    }

    protected override void Tick()
    {
        if (Story != group)
        {
            group = Story;
            isWanted = IsStillWanted;
        }
        isForFilm &= QuestDialogueHandler.IsTalkAhead;
        isOver = !isWanted && !isForFilm
            && (isOver || Game.LocalRider is { } player && Vector3.Distance(player.Object.Position, Object.Position) > farDistance);
        if (live.Value != this)
        {
            if (isOver) Object.ActiveSelf = false;
            return;
        }
        if (share == (isOver ? 0 : 1) || waitsForTalk && !isOver && QuestDialogueHandler.IsTalkAhead) return;

        share = Math.Clamp(share + Time.Delta * (isOver ? -1 / secondsToRise : 1 / secondsToFall), 0, 1);
        day.Toward(new(horizon, middle, zenith, glow, lightFromAbove, sunlight, strength, 1), share).Give(sky);
        if (share == 0) Object.ActiveSelf = false;
    }

    protected override void OnDisabled()
    {
        if (live.Value != this) return;

        live.Value = null;
        if (sky.IsAlive) day.Give(sky);
    }
}
