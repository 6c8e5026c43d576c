/*
 * Narrows what can be tapped in the built habitats while the step runs: StartStep switches
 * dinosaurs and entrances off, and UnsubscribeEvents switches them all on again, whatever their
 * state was before.
 */
namespace PexloGames;

/// <summary>Only the first dinosaur of the first habitat can be tapped meanwhile.</summary>
public sealed class SelectDinoInHabitatTutorial : InWorldInteractionStep
{
    public override void StartStep()
    {
        base.StartStep();
        if (MainSceneUIManager.Instance is { CurrentViewName: ViewNames.DinoIndex }) return; // it is already over

        foreach (var habitat in Habitats)
        {
            // With habitats 0 and 1 and two dinosaurs in each, only index 0 of habitat 0 stays on.
            // The entrance of habitat 0 is left as it is.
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
