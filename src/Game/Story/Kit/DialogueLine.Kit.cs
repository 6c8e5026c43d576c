/*
 * Sets the speaker and the text of a line together.
 */
namespace PexloGames;

public partial class DialogueLine
{
    public void SetLine(Character speaker, string line) => (this.speaker, text) = (speaker, line);
}
