/*
 * Starts or stops the pulse by the ability points of the dinosaur given to SetDino. It checks them
 * when the dinosaur is set, when its level changes and when the component is enabled, not in each
 * frame.
 */
namespace PexloGames;

/// <summary>Pulses a button while a dinosaur has ability points to spend.</summary>
public sealed class PulseOnUnspentPoints : Component
{
    public PulseSpriteColour pulseSpriteColour = null!;

    /// <summary>Shown as long as it pulses.</summary>
    public SceneObject? sign;

    PlayerDino? currentDino;

    public void SetDino(PlayerDino? dino)
    {
        // Must come before the field changes, or the former dinosaur would go on calling Pulse.
        Unhear(currentDino?.OnLevelChanged, OnLevelChanged);
        currentDino = dino;
        Hear(currentDino?.OnLevelChanged, OnLevelChanged);
        Pulse();
    }

    protected override void OnEnabled() => Pulse();
    protected override void OnDisabled() => pulseSpriteColour.StopPulseAndRestoreColour();

    void OnLevelChanged(OnLevelChangedData change) => Pulse();

    void Pulse()
    {
        // Also false without a dinosaur or without its battle entity, which stops the pulse.
        bool hasPoints = currentDino?.CurrentBattleEntity is { AbilityPoints: > 0 };
        sign.Alive()?.ActiveSelf = hasPoints;
        if (hasPoints) pulseSpriteColour.StartPulse();
        else pulseSpriteColour.StopPulseAndRestoreColour();
    }
}
