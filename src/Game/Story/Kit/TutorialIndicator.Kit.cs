/*
 * Changes the indicator's sprite by name, if it has one.
 */
namespace PexloGames;

public partial class TutorialIndicator
{
    public void ChangeSprite(string name) => indicatorSprite.Alive()?.sprite = name;
}
