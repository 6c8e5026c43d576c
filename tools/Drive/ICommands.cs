using System.Globalization;

/// <summary>A group of commands for scripts.</summary>
interface ICommands
{
    /// <summary>Returns false if it does not know a command with this number of words.</summary>
    bool Do(string verb, string[] words);

    protected static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
