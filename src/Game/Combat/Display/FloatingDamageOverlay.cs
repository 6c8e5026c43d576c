namespace PexloGames;

/// <summary>Lets numbers and words fly up from a fighter's bar.</summary>
[Unfinished("none are seen")]
public sealed class FloatingDamageOverlay : Component
{
    public Template labelPrefab = null!;

    public bool ShouldShow() => true;
    public void SpawnDamage(float damageValue, string sourceIcon) { }
    public void SpawnHeal(float healValue) { }
    public void SpawnMessage(string message, Colour color, float scale) { }
}
