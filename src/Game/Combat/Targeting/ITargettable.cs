namespace PexloGames;

/// <summary>Something near the rider that the main button can act on.</summary>
public interface ITargettable : IComponent
{
    bool IsTargettable { get; }
    bool IsTargetted { get; }
    Action? TargettableActionOnPressed { get; }

    /// <summary>Empty when there is nothing to do with it.</summary>
    string ActionSprite { get; }
    bool UseSmallSprite { get; }
    Action? OnTargetLost { get; set; }
    bool greyOutButton { get; set; }

    /// <summary>Only the highest one around competes.</summary>
    int PriorityIndex { get; }
    Vector3 TargetPosition { get; }
    void Target(SceneObject targeter);
    void EndTargetting();
    bool CanTarget(SceneObject targetter);
    bool RequiresFacing { get; }

    /// <summary>Where markers and locks hold on to it.</summary>
    SceneObject Transform { get; }
}
