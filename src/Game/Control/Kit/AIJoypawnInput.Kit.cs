/*
 * Stores IsDown, whereas the base class ignores writes and returns false.
 */
namespace PexloGames;

public partial class AIJoypawnInput
{
    public override bool IsDown { get; set; }
}
