namespace PexloGames;

public partial class PlayOnAwake
{
    /// <summary>True if it is silent with the music instead.</summary>
    public bool isMusic;

    private partial bool IsMuted(SoundManager manager) => isMusic ? manager.MusicMuted : manager.SfxMuted;
}
