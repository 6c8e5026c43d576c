namespace PexloGames;

/// <summary>Music for one view. It is blended over the music of the area, which continues when the view closes.</summary>
public sealed class ViewMusic : Component
{
    const float secondsIn = 1.5f;

    public ViewNames view;
    public AudioClip music = null!;

    bool plays;

    protected override void OnStarted() => Hear(MainSceneUIManager.Instance?.OnViewChanged, OnViewChanged);

    protected override void Tick()
    {
        if (plays && MusicController.Instance is { } player) player.blendPercent = Numbers.Toward(player.blendPercent, 1, Time.Delta / secondsIn);
    }

    void OnViewChanged(ViewNames? previous, ViewNames? now)
    {
        if (plays == (now == view) || MusicController.Instance is not { } player) return;

        plays = !plays;
        if (plays)
        {
            player.blendPercent = 0;
            player.StartMusicVolumeBlend(music);
        }
        else if (player.IsBlending) player.StopMusicVolumeBlend(instantly: false);
    }
}
