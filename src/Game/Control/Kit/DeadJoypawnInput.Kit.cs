namespace PexloGames;

public partial class DeadJoypawnInput
{
    public override bool IsDown { get; set; }
}
