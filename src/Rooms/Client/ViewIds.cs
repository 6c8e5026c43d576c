namespace Rooms;

/// <summary>The number of a network view tells whose it is: the owner's number times 4096, and a running one. 0 is none.</summary>
public static class ViewIds
{
    public const int PerPlayer = 4096;

    /// <summary>The number of a player who has not been in a room yet. No room ever gives it.</summary>
    public const int ProvisionalNumber = int.MaxValue / PerPlayer;

    /// <summary>0 for views that stand in the scene with fixed numbers below 4096; they are the master's.</summary>
    public static int OwnerOf(int view) => view / PerPlayer;
}
