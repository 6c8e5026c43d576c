namespace PexloGames;

/// <summary>Tells a pawn where to go: the stick, the keys, or the game itself.</summary>
public abstract class AbstractJoypawnInput : Component
{
    /// <summary>x is sideways and y forward, each from -1 to 1.</summary>
    public abstract Vector3 InputDirection { get; }

    /// <summary>The player steers. Sources that follow the player's fingers ignore what is written.</summary>
    public virtual bool IsPressed { get => false; set { } }

    /// <summary>A finger or key is down, whether or not it steers yet.</summary>
    public virtual bool IsDown { get => false; set { } }

    /// <summary>Called in every frame in which the player steers.</summary>
    public Action? OnInputPressed { get; set; }
}
