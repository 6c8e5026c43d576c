namespace PexloGames;

/// <summary>Recognises the local player among the things that enter a trigger.</summary>
static class LocalPlayer
{
    const string playerTag = "Player";

    /// <summary>His body has another collider, a little wider. With both, he would enter everything twice, and be asked again after a no.</summary>
    public static bool Is(Collider other) => other is CharacterController && other.Object.Tag == playerTag && other.Object.GetAbove<NetView>()?.IsMine == true;
}
