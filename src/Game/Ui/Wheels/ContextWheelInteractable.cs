namespace PexloGames;

/// <summary>Opens the wheel of the thing it lies on when the player taps it in the world.</summary>
public sealed class ContextWheelInteractable : Component, IRaycastInteractable
{
    const int rankForOwnDinos = 3, questGroupForOwnDinos = 3;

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

    /// <summary>Only one's own, not in the middle of a fight or of getting on, and not before the player has learnt to ride.</summary>
    static bool CanCommand(Dino dino)
    {
        if (dino.Owner is not { } owner || owner != Game.LocalRider) return false;
        if (dino.IsMounted && owner.CurrentBattleEntity.Alive()?.InCombat == true || owner.isInTransition) return false;

        int rank = OversightModel.Instance.PlayerXpBank.PlayerLevel;
        return rank > rankForOwnDinos || rank == rankForOwnDinos && OversightModel.Instance.StoryQuestController.CurrentLevelQuestIndex >= questGroupForOwnDinos;
    }
}
