namespace PexloGames;

public partial class CutsceneTitleUIParent
{
    public Panel? titlePanel;
}
