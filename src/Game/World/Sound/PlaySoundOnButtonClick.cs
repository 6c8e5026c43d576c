namespace PexloGames;

/// <summary>Lets the button beside it click, or sound as it wants.</summary>
public sealed class PlaySoundOnButtonClick : Component
{
    public AudioClip? overrideSound;

    protected override void OnStarted() => Object.Get<Button>()?.Clicks.Add(Play);

    void Play()
    {
        if (overrideSound is null) SoundManager.Instance?.PlayPressedButton();
        else SoundManager.Instance?.PlayOnce(overrideSound, 1);
    }
}
