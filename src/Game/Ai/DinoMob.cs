namespace PexloGames;

/// <summary>A herd of wild dinosaurs.</summary>
[Unfinished("there are none in it")]
public sealed class DinoMob : Component
{
    public void ClearDinosAndDisable() => Enabled = false;
}
