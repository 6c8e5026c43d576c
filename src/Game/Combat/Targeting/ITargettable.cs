namespace PexloGames;

/// <summary>Something near the rider that the main button can act on.</summary>
public interface ITargettable : IComponent
{
    bool IsTargettable { get; }
    bool IsTargetted { get; }
    Action? TargettableActionOnPressed { get; }

    /// <summary>Empty when there is nothing to do with it.</summary>
    string ActionSprite { get; }
    bool UseSmallSprite => false;
    Action? OnTargetLost { get; set; }
    bool greyOutButton { get; set; }

    /// <summary>Only the highest one around competes.</summary>
    int PriorityIndex => 0;
    Vector3 TargetPosition => Object.Position;
    void Target(SceneObject targeter);
    void EndTargetting();
    bool CanTarget(SceneObject targetter);
    bool RequiresFacing => true;

    /// <summary>Where markers and locks hold on to it.</summary>
    SceneObject Transform => Object;
}
