namespace PexloGames;

public partial class PlayerManager
{
    public NetCharacterAppearance Appearance => appearance;
}
