namespace PexloGames;

/// <summary>Gives a stunned fighter a hint of blue. The colour covers the skin, because multiplying it with a red skin would give black.</summary>
public sealed class StunRenderEffect(BattleEntity entity)
{
    public const float strength = 0.1f;

    public static readonly Colour stunColor = new(0.2f, 0.3f, 1);

    bool isEnabled;

    public void SetEnabled(bool on)
    {
        if (on == isEnabled) return;

        isEnabled = on;
        foreach (var renderer in entity.Renderers)
            if (renderer.IsAlive) AbilityEffectBehaviour.SetFloodFill(renderer, on ? strength : 0, stunColor);
    }
}
