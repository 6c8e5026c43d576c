namespace PexloGames;

public partial class AbstractJoypawnInput
{
    /// <summary>True while a finger or a key is down, even if it does not steer yet.</summary>
    public virtual bool IsDown { get => false; set { } }

    /// <summary>Called in every frame in which the player steers.</summary>
    public Action? OnInputPressed { get; set; }
}
