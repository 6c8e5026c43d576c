namespace PexloGames;

/// <summary>Something near the player that the main button can act on.</summary>
public partial interface ITargettable : IComponent
{
    bool IsTargettable { get; }
    bool IsTargetted { get; }
    Action? TargettableActionOnPressed { get; }

    /// <summary>The icon for the action, or an empty text if nothing can be done.</summary>
    string ActionSprite { get; }
    bool UseSmallSprite => false;
    Action? OnTargetLost { get; set; }

    /// <summary>Only targets with the highest priority nearby are considered.</summary>
    int PriorityIndex => 0;
    Vector3 TargetPosition => Object.Position;
    void Target(SceneObject targeter);
    void EndTargetting();
    bool CanTarget(SceneObject targetter);

    /// <summary>
    /// The one answer for the main button, the spells and the clicks. It holds for this moment: he may get on or off, or be attacked.
    /// </summary>
    Deed DeedFor(Rider by) => CanTarget(by.Object) ? Deed.Use : Deed.None;

    /// <summary>What he is told if he asks for something else than that, or null if it needs no words.</summary>
    string? WhyNot(Rider by) => null;
    bool RequiresFacing => true;

    /// <summary>The object to which markers and the lock-on attach.</summary>
    SceneObject Transform => Object;
}
