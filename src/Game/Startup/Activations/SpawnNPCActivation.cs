/*
 * Looks up an appearance by name, has NPCSpawner create the person, then places it at
 * spawnPosition and swaps its animator controller if asked to.
 */
namespace PexloGames;

/// <summary>Brings a person into the scene.</summary>
public sealed class SpawnNPCActivation : InSceneActivation
{
    public string npcAppearanceDataName = "";
    public SceneObject spawnPosition = null!;
    public bool useAlternativeAnimatorController;
    public string animatorControllerReference = "";

    public override void Activate(SceneReference sceneRef)
    {
        var looks = CharacterScriptableManager.Instance.characterAppearanceDict;
        // An entry that is null or of another type ends the activation before anything is spawned.
        if (looks[npcAppearanceDataName] is not CharacterAppearanceSO look) return;

        var person = NPCSpawner.Instance.SpawnNPC(look).Object;
        (person.Position, person.Rotation) = (spawnPosition.Position, spawnPosition.Rotation);
        if (useAlternativeAnimatorController) person.GetBelow<Animator>()!.controller = looks.AnimatorControllers[animatorControllerReference];
    }
}
