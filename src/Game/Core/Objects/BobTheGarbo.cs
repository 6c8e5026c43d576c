namespace PexloGames;

public static class BobTheGarbo
{
    /// <summary>Frees unused assets. Called at moments when a short pause does not matter.</summary>
    public static void CollectGarbage()
    {
        Assets.FreeUnused();
        Debug.Log("Bob has collected the garbage!");
    }
}
