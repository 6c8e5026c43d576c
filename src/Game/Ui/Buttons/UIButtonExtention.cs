namespace PexloGames;

public static class UIButtonExtention
{
    /// <summary>Whether it can be touched; its look stays.</summary>
    public static void ToggleClickability(this Button? uiButton, bool clickable)
    {
        uiButton.Alive()?.Collider.Enabled = clickable;
    }
}
