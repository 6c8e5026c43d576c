namespace PexloGames;

/// <summary>Tells who presses a locked button what opens it. It lies on the lock, and its collider covers the button.</summary>
public sealed class LockAnswer : Component, IPointerListener
{
    public string words = "";

    void IPointerListener.OnClick() => Tell.Player(words);
}
