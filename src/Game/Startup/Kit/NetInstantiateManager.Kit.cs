namespace PexloGames;

public partial class NetInstantiateManager
{
    /// <summary>Raised when our objects have been announced to a new room.</summary>
    public static Signal onSentInstantiate => sentInstantiate.Value;
}
