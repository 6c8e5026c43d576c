/*
 * Changes the typing speed, fade and delays of one side of the dialogue while it leaves the other
 * side alone.
 */
namespace PexloGames;

public partial class DialogueManager
{
    [ByName]
    public void ChangeTypewriterVariables(int charsPerSecond, float fadeInTime, float delayOnPeriod, float delayOnNewLine, bool isLeftSideTypewriter)
    {
        // True picks the left side, false the right.
        var writer = (isLeftSideTypewriter ? dialogueUI.leftDialogue : dialogueUI.rightDialogue).typewriter;
        (writer.charactersPerSecond, writer.fadeInTime, writer.delayOnPeriod, writer.delayOnNewLine) = (charsPerSecond, fadeInTime, delayOnPeriod,
            delayOnNewLine);
    }
}
