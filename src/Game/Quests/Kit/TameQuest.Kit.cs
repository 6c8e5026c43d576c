/*
 * Lets a tame quest ask for any dinosaur, and finds a species' canister by judging a sample
 * blueprint of strength 1 and evolution 1. Without a matching breed or a TamingStateMachine the
 * result is null.
 */
namespace PexloGames;

public partial class TameQuest
{
    public bool TameAnyDino;

    partial bool AsksForAny => TameAnyDino;

    /// <summary>The canister that fits the youngest evolution of this species.</summary>
    public static CraftableItem? GetTamingItemForSpecies(Species species) =>
        CharacterDataContainer.allDinosList.Find(kind => kind.species == species) is { } kind
            ? TamingStateMachine.instance?.CaptureState.GetIdealCaptureItemForDino(DinoBlueprint.CreateDinoBlueprint(kind, 1, 1, -1, storyAIDino: false))
                : null;
}
