namespace PexloGames;

/// <summary>The actions of the buttons that mute effects and music.</summary>
public sealed class AudioUI : Component
{
    [ByName] public void SwitchSfxMuted() => SoundManager.Instance?.SwitchSfxMuted();
    [ByName] public void SwitchMusicMuted() => SoundManager.Instance?.SwitchMusicMuted();
}
