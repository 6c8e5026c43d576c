namespace PexloGames;

public static class BobTheGarbo
{
    /// <summary>A good moment to give back what nobody uses any more.</summary>
    public static void CollectGarbage()
    {
        Assets.FreeUnused();
        Debug.Log("Bob has collected the garbage!");
    }
}
