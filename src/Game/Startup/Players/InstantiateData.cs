namespace PexloGames;

/// <summary>What others have to know to make their copy of an object of ours.</summary>
public sealed class InstantiateData(string prefabName, int[] viewIDS, int ownerId)
{
    public string prefabName { get; } = prefabName;

    /// <summary>Those of the object's network views, from the top down.</summary>
    public int[] viewIDs { get; set; } = viewIDS;
    public int ownerID { get; set; } = ownerId;
    public SceneObject? actualObject { get => field.Alive(); set; }
}
