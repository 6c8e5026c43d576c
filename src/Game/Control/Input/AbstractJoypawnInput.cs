namespace PexloGames;

/// <summary>A source of input for the pawn, such as the joystick or the keys.</summary>
public abstract partial class AbstractJoypawnInput : Component
{
    /// <summary>x is sideways and y is forward, each from -1 to 1.</summary>
    public abstract Vector3 InputDirection { get; }

    /// <summary>True while the player steers. Sources that read a device ignore values that are set.</summary>
    public virtual bool IsPressed { get => false; set { } }
}
