/*
 * Stores the rider and points the view at whichever listed object is closest to him; without a
 * rider the view stays put.
 */
namespace PexloGames;

public partial class QuestController
{
    public void SetReferenceToPlayer(Rider rider) => Rider = rider;

    public void MoveToLookAtClosestGameObject(IReadOnlyList<SceneObject> goList, QuestObjective quest)
    {
        if (goList.Count == 0) Debug.LogError("No game object found for quest " + quest.AssetName);
        else if (Rider is { } rider) PlayerScreen.Instance?.LookFromAboveAt(rider.Object.FindClosestGameObject(goList)!);
    }
}
