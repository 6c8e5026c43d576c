namespace PexloGames;

/// <summary>Recognises the local player among the things that enter a trigger.</summary>
static class LocalPlayer
{
    const string playerTag = "Player";

    public static bool Is(Collider other) => other.Object.Tag == playerTag && other.Object.GetAbove<NetView>()?.IsMine == true;
}
