/*
 * Keeps the cooldown of the medkit button as a point in time and draws what is left of it in every
 * Tick. A click only raises OnbuttonPressed; it neither checks nor starts the cooldown, which is
 * left to IsCooldownOver and StartCooldownTimer. The end of a match and the return to a spawn
 * point end the cooldown early.
 */
namespace PexloGames;

/// <summary>The button that heals the player's mount.</summary>
public sealed class DinoMedkitUI : Component
{
    public Button medkitButton = null!;
    public Sprite medkitSprite = null!;
    public Label? medkitQuantityLabel;
    public CooldownSprite cooldownSprite = null!;

    /// <summary>Clips the cooldown to the shape of the icon.</summary>
    public Panel? maskPanel;

    /// <summary>Seconds.</summary>
    public float cooldownTime = 10;

    double readyAt;

    public Signal OnbuttonPressed { get; } = new();

    /// <summary>
    /// Derived from the clock, so nothing has to be counted down: with readyAt at 12 and the clock
    /// at 9.5, 2.5 seconds are left. Once the time has passed it stays 0.
    /// </summary>
    float SecondsLeft => MathF.Max(0, (float)(readyAt - Time.SinceStart));

    public void SetMedkitSprite(string spriteName)
    {
        medkitSprite.sprite = spriteName;
        // The mask keeps its former shape if no sprite has this name.
        if (maskPanel.Alive() is { } mask && Sprite.Exists(spriteName)) mask.clipPicture = spriteName;
    }

    public void SetMedkitQuantityLabel(string text) => medkitQuantityLabel.Alive()?.text = text;

    /// <summary>It runs on while the button is hidden.</summary>
    public void StartCooldownTimer() => readyAt = Time.SinceStart + cooldownTime;
    public bool IsCooldownOver() => SecondsLeft <= 0;

    public void Hide() => Object.ActiveSelf = false;
    public void Show() => Object.ActiveSelf = true;

    protected override void OnCreated()
    {
        medkitButton.Clicks.Add(RaiseOnbuttonPressed);
        Hear(TeamMatchStateMachine.OnMatchEnded, EndCooldownTimer);
        Hear(PlayerSpawner.instance?.OnPlayerSentToSpawnPoint, EndCooldownTimer);
    }

    protected override void Tick() => cooldownSprite.SetCooldownFillPercent(SecondsLeft, cooldownTime);

    void RaiseOnbuttonPressed() => OnbuttonPressed.Raise();

    void EndCooldownTimer() => readyAt = 0;
}
