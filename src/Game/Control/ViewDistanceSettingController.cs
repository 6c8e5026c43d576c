namespace PexloGames;

/// <summary>The slider that says how far the player sees.</summary>
[Unfinished("the slider does nothing")]
public sealed class ViewDistanceSettingController : Component
{
    public const string PREFKEY_VIEW_DISTANCE = "VIEW_DISTANCE";

    public static event Action? OnViewDistanceChanged { add { } remove { } }

    public static float GetViewDistance() => 100;
    public void Set(float distance) { }
}
