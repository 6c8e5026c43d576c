namespace PexloGames;

public static class UIButtonExtention
{
    /// <summary>Sets whether a button can be clicked, without changing its look.</summary>
    public static void ToggleClickability(this Button? uiButton, bool clickable) => uiButton.Alive()?.Collider.Enabled = clickable;
}
