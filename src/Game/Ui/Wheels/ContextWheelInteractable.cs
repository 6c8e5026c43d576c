namespace PexloGames;

/// <summary>Opens the wheel of the thing it lies on when the player taps it in the world.</summary>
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

    /// <summary>Only one's own, and not in the middle of a fight or of getting on.</summary>
    static bool CanCommand(Dino dino) =>
        dino.Owner is { } owner && owner == Game.LocalRider && !owner.isInTransition && (!dino.IsMounted || MountButton.MayLeaveSaddle(owner));
}
