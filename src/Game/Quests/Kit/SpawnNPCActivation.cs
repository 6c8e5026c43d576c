/*
 * Looks up an appearance by name, lets NPCSpawner create the person, moves it to the spawn
 * position and, if asked, swaps its animator controller.
 */
namespace PexloGames;

/// <summary>Creates a person in the scene, either a certain one or a random one of a type.</summary>
public sealed class SpawnNPCActivation : InSceneActivation
{
    public string npcAppearanceDataName = "";
    public SceneObject spawnPosition = null!;
    public bool useAlternativeAnimatorController;
    public string animatorControllerReference = "";

    public override void Activate(SceneReference sceneRef)
    {
        var looks = CharacterScriptableManager.Instance.characterAppearanceDict;
        // The dictionary holds both kinds of appearance, and the type found picks the overload.
        // Anything that is neither a profile nor a CharacterAppearanceSO fails at the cast.
        var person = (looks[npcAppearanceDataName] is CharacterAppearanceProfile kind
            ? NPCSpawner.Instance.SpawnNPC(kind) : NPCSpawner.Instance.SpawnNPC((CharacterAppearanceSO)looks[npcAppearanceDataName])).Object;
        (person.Position, person.Rotation) = (spawnPosition.Position, spawnPosition.Rotation);
        if (useAlternativeAnimatorController) person.GetBelow<Animator>()!.controller = looks.AnimatorControllers[animatorControllerReference];
    }
}
