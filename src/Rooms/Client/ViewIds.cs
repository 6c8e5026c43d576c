namespace Rooms;

/// <summary>The number of a view contains its owner: the owner's number times 4096, plus a counter. 0 is no view.</summary>
public static class ViewIds
{
    public const int PerPlayer = 4096;

    /// <summary>The number of a player before his first room. No room uses it: those of its players are all smaller.</summary>
    public const int ProvisionalNumber = int.MaxValue / PerPlayer;

    /// <summary>Returns 0 for views of the scene, which have fixed numbers below 4096 and belong to the master.</summary>
    public static int OwnerOf(int view) => view / PerPlayer;
}
