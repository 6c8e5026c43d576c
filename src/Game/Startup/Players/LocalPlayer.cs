namespace PexloGames;

/// <summary>Tells the player from everybody else who walks into something.</summary>
static class LocalPlayer
{
    const string playerTag = "Player";

    public static bool Is(Collider other) => other.Object.Tag == playerTag && other.Object.GetAbove<NetView>()?.IsMine == true;
}
