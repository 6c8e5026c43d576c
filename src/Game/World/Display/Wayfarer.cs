namespace PexloGames;

/// <summary>
/// Somebody beside a lonely way. He is there while the player is near enough to see him, but not in matches, and has a few words for
/// whoever comes by: others the next time.
/// </summary>
public sealed partial class Wayfarer : Component
{
    const float seenWithin = 110, hearingDistance = 25, height = 3, secondsToRead = 5.5f, secondsBetweenWords = 45;

    /// <summary>How far from the middle of the picture his words are clear of the rider, in fractions of its width.</summary>
    const float besideBack = 0.15f;

    public string[] says = [];

    /// <summary>If there is one, he says how late it is, from his first words by day to his last when it is dark.</summary>
    public Evening? evening;

    /// <summary>The sign in which his words stand.</summary>
    public Template sign = null!;

    UIFollowTarget? words;
    double spokeAt = -secondsBetweenWords;
    int next, said;
    bool isThere, isGreeted;

    public static bool IsAnybodySpeaking => Objects.All<Wayfarer>().Any(static one => one.words.Alive() is not null);

    /// <summary>Nobody listens to him in a fight, beside an injured animal, nor while the story or a message speaks.</summary>
    static bool IsHeard => PlayerScreen.IsPlayerFree && !InjuredDino.IsWithPlayer && Attention.IsTurnOf(Importance.Question);

    /// <summary>False while he is out of the picture, or behind the player's own back, where nobody could read his words.</summary>
    bool IsInView => GameCamera.Instance?.Camera.Alive()?.ToViewport(Object.Position) is { Z: > 0, X: > 0 and < 1 } seen && MathF.Abs(seen.X - 0.5f) > besideBack;

    protected override void OnCreated() => Show(false);

    protected override void Tick()
    {
        float far = NetworkRoomInfo.IsStoryRoom && Game.LocalRider is { } rider ? Vector3.Distance(rider.Object.Position, Object.Position) : float.PositiveInfinity;
        if (isThere != far < seenWithin) Show(!isThere);
        isGreeted &= far < seenWithin; // he speaks again only to somebody who has been away
        if (words.Alive() is not null && (Time.SinceStart - spokeAt > secondsToRead || far > seenWithin || DialogueManager.IsAnybodyTalking || InjuredDino.IsWithPlayer
            || Game.LocalRider is { IsFighting: true })) FallSilent();
        if (far < hearingDistance && !isGreeted && Time.SinceStart - spokeAt > secondsBetweenWords && IsHeard
            && (IsInView || far < hearingDistance / 2)) Speak();
    }

    protected override void OnDisabled() => FallSilent();

    void Show(bool near)
    {
        isThere = near;
        foreach (var body in Object.Children) body.ActiveSelf = near;
    }

    void Speak()
    {
        if (MainSceneUIManager.Instance?.uiOverlayDisplayer.Alive() is not { } signs) return;

        isGreeted = true;
        spokeAt = Time.SinceStart;
        said = evening.Alive() is { } dusk ? (int)(dusk.Darkness * (says.Length - 1)) : next;
        words = signs.SpawnUIOverlayForTransform(Object, sign, null, height);
        DynamicLocalizedUILabel.On(words.Object.GetBelow<Label>(alsoInactive: true)!).SetTextFromTerm(says[said]);
        next = (next + 1) % says.Length;
    }

    void FallSilent()
    {
        if (words.Alive() is { } said) MainSceneUIManager.Instance?.uiOverlayDisplayer.Alive()?.DestroyUIOverlay(said);
        words = null;
    }
}
