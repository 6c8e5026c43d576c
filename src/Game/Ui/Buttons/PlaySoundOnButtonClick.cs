namespace PexloGames;

/// <summary>Plays the usual click or another sound when its button is clicked.</summary>
public sealed class PlaySoundOnButtonClick : Component
{
    public AudioClip? overrideSound;

    protected override void OnStarted() => Hear(Object.Get<Button>()?.Heard, Play);

    void Play()
    {
        if (overrideSound is null) SoundManager.Instance?.PlayPressedButton();
        else SoundManager.Instance?.PlayOnce(overrideSound, 1);
    }
}
