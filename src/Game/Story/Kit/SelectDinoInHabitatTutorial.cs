/*
 * Narrows the clicks in the base to one dinosaur while the inherited step waits for the index.
 * StartStep switches off the other dinosaurs and the entrances of the other habitats.
 * UnsubscribeEvents switches them on again, and the inherited code calls it when the step
 * finishes.
 */
namespace PexloGames;

/// <summary>Waits until the player clicks the first dinosaur of his first habitat. Others cannot be clicked meanwhile.</summary>
public sealed class SelectDinoInHabitatTutorial : InWorldInteractionStep
{
    public override void StartStep()
    {
        base.StartStep();
        // The inherited start may have finished the step and restored everything; switching things
        // off now would leave them off.
        if (PlayerScreen.IsShowingView(ViewNames.DinoIndex)) return; // the player has opened the index already

        foreach (var habitat in Habitats)
        {
            // Of three dinosaurs in the habitat with ID 0, only the one at index 0 stays
            // clickable.
            bool isFirst = habitat.habitatID == 0;
            for (int i = 0; i < habitat.Dinos.Count; i++) ToggleInteraction(habitat.Dinos[i], isFirst && i == 0);
            if (!isFirst) ToggleEntrance(habitat, false);
        }
    }

    public override void UnsubscribeEvents()
    {
        base.UnsubscribeEvents();
        foreach (var habitat in Habitats)
        {
            ToggleEntrance(habitat, true);
            foreach (var dino in habitat.Dinos) ToggleInteraction(dino, true);
        }
    }

    static IEnumerable<Habitat> Habitats => HabitatManager.Instance.Alive()?.builtHabitatsInScene ?? Enumerable.Empty<Habitat>();

    static void ToggleInteraction(Dino dino, bool on) => dino.Object.GetBelow<ContextWheelInteractable>(alsoInactive: true)?.Enabled = on;
    static void ToggleEntrance(Habitat habitat, bool on) => habitat.habitatEntranceParent.ActiveSelf = on;
}
