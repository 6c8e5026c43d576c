namespace PexloGames;

/// <summary>What another game needs to create its copy of a shared object.</summary>
public sealed class InstantiateData(string prefabName, int[] viewIDS, int ownerId)
{
    public string prefabName { get; } = prefabName;

    /// <summary>The IDs of the object's network views, from the top of the object down.</summary>
    public int[] viewIDs { get; set; } = viewIDS;
    public int ownerID { get; set; } = ownerId;
    public SceneObject? actualObject { get => field.Alive(); set; }
}
