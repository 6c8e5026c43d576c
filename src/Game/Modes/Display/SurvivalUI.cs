/*
 * Keeps the survival display in step with one SurvivalPlayer by polling it, not by listening for
 * changes. SurvivalUIBuilder calls Initialise, and from then on Tick compares the player's values
 * with those remembered from the last tick, which decides when texts are rewritten, effects
 * replayed and orbs sent. Death leads through PlayResults to the results popup, and
 * OnPostSurvivalFinished ends that sequence however it went. While the component is enabled, its
 * groups belong to the Follow view.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>Shows hunger, thirst, survival time and points. It warns the player in time, and tells him once how to find food and water.</summary>
public sealed class SurvivalUI : Component
{
    const string survivalHungerInstructionKey = "survivalGivenHungerInstruction", survivalThirstInstructionKey = "survivalGivenThirstInstruction";
    /// <summary>
    /// Warnings and hints begin strictly below warningLevel: 24.9 warns, 25 does not.
    /// </summary>
    const float warningLevel = 25, secondsOfHint = 10, secondsToResults = 2, secondsOfBeginning = 6;

    /// <summary>The edge of the picture throbs like a heart when the dinosaur is weak.</summary>
    const float beatsPerSecond = 0.9f, leastOfBeat = 0.55f;

    /// <summary>Groups that belong to the normal view during survival.</summary>
    public List<UIParent> parentsToAddToViews = [];
    public Label thirstCounter = null!, hungerCounter = null!, survivalTimer = null!, pointsLabel = null!;
    public SurvivalScoreboard survivalScoreboard = null!;
    public Widget edge = null!;
    public SceneObject hungerFX = null!, thirstFX = null!, hungerWarningFX = null!, thirstWarningFX = null!;
    public UIParent tutorialUIThirstLabel = null!, tutorialUIHungerLabel = null!;
    public ParticleSystem incrementEffect = null!;
    public PointsOrb orbEffect = null!;
    public ParticleSystem[] orbExplodeEffect = [];
    public SceneObject orbStartPosition = null!, orbEndPosition = null!;

    PostSurvivalUI postSurvivalUI = null!;
    SurvivalLeaderUI? leaderUI;
    bool postUIPlaying;
    /// <summary>
    /// Levels as of the last tick. Tick needs the old ones to notice that he has eaten or drunk.
    /// </summary>
    float currentHunger, currentThirst;
    int currentPoints;
    /// <summary>
    /// What the labels show now. They start at -1, so that even a first value of 0 is written.
    /// </summary>
    int shownSeconds = -1, shownHunger = -1, shownThirst = -1;

    /// <summary>
    /// Raised when the results have closed, and also when they were skipped.
    /// </summary>
    public Signal OnPostSurvivalSequenceFinished { get; } = new();

    /// <summary>
    /// Checked with Alive() at each read, so Tick rests once the player is gone.
    /// </summary>
    public SurvivalPlayer? currentPlayer { get => field.Alive(); private set; }

    /// <summary>
    /// Called again when the builder finds another SurvivalPlayer. Levels and points are taken over
    /// before the next Tick, so what he already has does not count as a gain and sets off no effect
    /// or orb.
    /// </summary>
    public void Initialise(SurvivalPlayer survivalPlayer, SurvivalLeaderUI survivalLeaderUI, PostSurvivalUI postSurvivalUI)
    {
        currentPlayer = survivalPlayer;
        this.postSurvivalUI = postSurvivalUI;
        survivalLeaderUI.Initialize(survivalPlayer, this);
        leaderUI = survivalLeaderUI;
        UpdateResourceValues();
        SetLabelToPoints(currentPoints = survivalPlayer.points);
        bool hasJustBegun = survivalPlayer.survivalTime < 1; // otherwise he has only changed his dinosaur
        if (hasJustBegun) After(Wait.Until(static () => PlayerScreen.IsPlayerInWorld), CallOut);
    }

    /// <summary>
    /// At most one hint is given at a time, and FirstTimeInstructions waits while this is true.
    /// </summary>
    public bool IsAdvising => tutorialUIHungerLabel.Showing || tutorialUIThirstLabel.Showing;

    static void CallOut() => MatchCall.Instance?.Say(Terms.Say("Survive!"),
        Terms.Say("Eat and drink, or your dinosaur gets weak. Every half minute and every enemy you beat brings points."), secondsOfBeginning);

    [ByName]
    public void ToggleScoreboard()
    {
        if (survivalScoreboard.Showing) survivalScoreboard.Hide();
        else survivalScoreboard.Show();
    }

    /// <summary>Called when the orb has arrived, or at once if there is none.</summary>
    public void ShowGain()
    {
        SetLabelToPoints(currentPoints);
        incrementEffect.Play();
    }

    /// <summary>
    /// If the Follow view is already on screen, joining it is not relied on to show the groups, so
    /// they are shown one frame later. OnDisabled takes the same list out again.
    /// </summary>
    protected override void OnEnabled()
    {
        if (MainSceneUIManager.Instance?.GetView(ViewNames.Follow) is not { } view) return;

        view.AddParentsToView(parentsToAddToViews);
        if (view.Showing) After(Wait.NextFrame, () => parentsToAddToViews.ForEach(group => group.Show()));
    }

    protected override void OnDisabled() => MainSceneUIManager.Instance?.GetView(ViewNames.Follow)?.RemoveParentsFromView(parentsToAddToViews);

    /// <summary>
    /// The order matters: gains are found against the old levels, then UpdateResourceValues stores
    /// the new ones, which the hints and warnings use. Storing them first would hide every gain.
    /// </summary>
    protected override void Tick()
    {
        if (currentPlayer is not { } player) return;

        Write(player);
        if (player.IsDead && !postUIPlaying) PlayResults(player);
        if (player.hungerResource.Value > currentHunger) Replay(hungerFX);
        if (player.thirstResource.Value > currentThirst) Replay(thirstFX);
        UpdateResourceValues();
        FirstTimeInstructions();
        hungerWarningFX.ActiveSelf = currentHunger < warningLevel;
        thirstWarningFX.ActiveSelf = currentThirst < warningLevel;
        // The absolute sine beats 0.9 times a second, about once in 1.1 seconds. With a Need of 1
        // the alpha swings between 0.55 and 1, and with a Need of 0 the edge stays invisible.
        edge.alpha = player.Need * float.Lerp(leastOfBeat, 1, MathF.Abs(MathF.Sin((float)Time.SinceStart * beatsPerSecond * MathF.PI)));
        FollowPoints(player);
    }

    void Write(SurvivalPlayer player)
    {
        // The text is rebuilt only when the whole second changes, not at each tick.
        if (shownSeconds != (int)player.survivalTime)
        {
            shownSeconds = (int)player.survivalTime;
            survivalTimer.text = player.SurvivalTimeSpan().ToString("c", CultureInfo.InvariantCulture);
        }
        // While the player is not active, the timer still runs but both counters keep their last
        // numbers.
        if (!player.active) return;

        Write(hungerCounter, ref shownHunger, player.hungerResource);
        Write(thirstCounter, ref shownThirst, player.thirstResource);
    }

    /// <summary>
    /// Cuts off the fraction, so 42.9 shows as 42, and leaves the label alone until the whole
    /// number changes.
    /// </summary>
    static void Write(Label counter, ref int shown, SurvivalResource resource)
    {
        if (shown == (int)resource.Value) return;

        shown = (int)resource.Value;
        counter.text = Terms.Number(shown);
    }

    /// <summary>
    /// Needs currentPlayer to be set, which Initialise and Tick both see to.
    /// </summary>
    void UpdateResourceValues() => (currentHunger, currentThirst) = (currentPlayer!.hungerResource.Value, currentPlayer.thirstResource.Value);

    /// <summary>Shows the results. The player returns when they close.</summary>
    void PlayResults(SurvivalPlayer player)
    {
        // Set at once, because the player stays dead for many ticks and each would otherwise start
        // the results again.
        postUIPlaying = true;
        tutorialUIHungerLabel.Hide();
        tutorialUIThirstLabel.Hide();
        Hear(postSurvivalUI.OnPopUpHide, OnPostSurvivalFinished);
        After(Wait.Seconds(secondsToResults), () =>
        {
            // He may have left the room or be up again after the two seconds. Then no popup opens
            // whose closing could end the sequence, so it is ended directly.
            bool isDown = NetworkRoomInfo.IsSurvivalRoom && GameManager.Instance is { IsPlayerDown: true };
            if (isDown) postSurvivalUI.PlaySequence(player.lastPointScore, player.NumFoodLastRewarded);
            else OnPostSurvivalFinished();
        });
    }

    void OnPostSurvivalFinished()
    {
        // Stops listening first, so that a later closing of the popup does not raise the signal
        // again.
        Unhear(postSurvivalUI.OnPopUpHide, OnPostSurvivalFinished);
        postUIPlaying = false;
        OnPostSurvivalSequenceFinished.Raise();
    }

    /// <summary>Each is given only once, so it waits until he can read it.</summary>
    void FirstTimeInstructions()
    {
        if (!PlayerScreen.IsPlayerInWorld || IsAdvising || leaderUI.Alive() is { Showing: true }) return;

        if (currentHunger < warningLevel) GiveOnce(survivalHungerInstructionKey, tutorialUIHungerLabel);
        // If both levels are low, hunger comes first and thirst waits until that hint has gone. If
        // the hunger hint was given long ago, GiveOnce does nothing and thirst can follow in the
        // same tick.
        if (currentThirst < warningLevel && !tutorialUIHungerLabel.Showing) GiveOnce(survivalThirstInstructionKey, tutorialUIThirstLabel);
    }

    void GiveOnce(string key, UIParent hint)
    {
        if (Preferences.Plain.GetInt(key) == 1) return;

        // Noted before the hint shows, so a hint cut short by PlayResults still counts as given.
        Preferences.Plain.SetInt(key, 1);
        hint.Show();
        After(Wait.Seconds(secondsOfHint), hint.Hide);
    }

    /// <summary>Adds a single point at once. For more, an orb flies to the counter.</summary>
    void FollowPoints(SurvivalPlayer player)
    {
        int gain = player.points - currentPoints;
        if (gain == 0) return;

        // Stored before the orb flies, so the same gain is not found again in the next tick. From
        // 10 to 15 points the label stays at 10 until ShowGain writes the newest total; from 10 to
        // 11 it changes at once. A loss changes the label without any effect.
        currentPoints = player.points;
        if (gain < 0) SetLabelToPoints(currentPoints);
        else if (gain == 1) ShowGain();
        else orbEffect.Fly(this);
    }

    void SetLabelToPoints(int points) => pointsLabel.text = Terms.Number(points);

    /// <summary>
    /// Switched off first, because an effect still active from the last gain would not start anew
    /// by being set to true.
    /// </summary>
    static void Replay(SceneObject effect)
    {
        effect.ActiveSelf = false;
        effect.ActiveSelf = true;
    }
}
