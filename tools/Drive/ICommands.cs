using System.Globalization;

/// <summary>Some of the commands that a line can begin with.</summary>
interface ICommands
{
    /// <summary>False when it does not know the command with so many words.</summary>
    bool Do(string verb, string[] words);

    protected static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
