namespace PexloGames;

/// <summary>
/// Clears the picture as soon as a film begins. Its widgets move out one after the other, and the camera would already be on its way behind the last
/// ones.
/// </summary>
public sealed class GoesForFilms : Component
{
    const float seconds = 0.1f;

    protected override void Tick()
    {
        if (Object.Get<Panel>() is not { } group) return;

        float wanted = PlayerScreen.IsFilmRunning ? 0 : 1;
        if (group.alpha != wanted) group.alpha = Math.Clamp(group.alpha + (wanted - 0.5f) * 2 * Delta / seconds, 0, 1);
    }
}
