/*
 * Looks up an appearance by name, has NPCSpawner create a person from it and moves that person to
 * the spawn position, optionally with another animator controller.
 */
namespace PexloGames;

/// <summary>Brings a person into the scene: a certain one, or one of a kind of people.</summary>
public sealed class SpawnNPCActivation : InSceneActivation
{
    public string npcAppearanceDataName = "";
    public SceneObject spawnPosition = null!;
    public bool useAlternativeAnimatorController;
    public string animatorControllerReference = "";

    public override void Activate(SceneReference sceneRef)
    {
        var looks = CharacterScriptableManager.Instance.characterAppearanceDict;
        // The type of the entry picks the overload: a CharacterAppearanceProfile is passed as it
        // is, and anything else is cast to CharacterAppearanceSO.
        var person = (looks[npcAppearanceDataName] is CharacterAppearanceProfile kind
            ? NPCSpawner.Instance.SpawnNPC(kind) : NPCSpawner.Instance.SpawnNPC((CharacterAppearanceSO)looks[npcAppearanceDataName])).Object;
        (person.Position, person.Rotation) = (spawnPosition.Position, spawnPosition.Rotation);
        if (useAlternativeAnimatorController) person.GetBelow<Animator>()!.controller = looks.AnimatorControllers[animatorControllerReference];
    }
}
