/*
 * Checks input against the known commands without running it, and opens the console.
 */
namespace PexloGames;

public partial class DevConsole
{
    public bool CheckIfCommandIsValid(string input) => ConsoleLine.Read(input, consoleCommands) is not null;

    [ByName] public void ShowConsole() => ToggleConsole(true);
}
