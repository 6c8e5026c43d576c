namespace PexloGames;

/// <summary>Opens the menu wheel of its object when the player clicks it.</summary>
public sealed class ContextWheelInteractable : Component, IRaycastInteractable
{
    public void OnInteraction()
    {
        if (!Enabled || !Enum.TryParse<ClickableTag>(Object.Tag, out var tag)) return;

        if (tag == ClickableTag.Stable) Object.GetAbove<HabitatEntranceManager>()?.ToggleContextWheel();
        else if (tag == ClickableTag.Dino && Object.GetAbove<Dino>() is { } dino && WheelFor(dino) is { } type)
            ContextWheelManager.Instance?.ToggleContextWheel(new(type, clickedDino: dino));
    }

    static ContextWheelType? WheelFor(Dino dino) => dino.dinoPositionStatus switch
    {
        Dino.DinoPositionStatus.isInHabitat => ContextWheelType.DinoContextWheelInHabitat,
        Dino.DinoPositionStatus.isInPen => ContextWheelType.DinoContextWheelInPen,
        _ => CanCommand(dino) ? ContextWheelType.DinoContextWheel : null,
    };

    /// <summary>True for the player's own dinosaurs, unless he is fighting or mounting.</summary>
    static bool CanCommand(Dino dino) =>
        dino.IsCaptured && !dino.Dead && Game.LocalRider is { isInTransition: false } owner && (!dino.IsMounted || OwnMount.MayLeaveSaddle(owner));
}
