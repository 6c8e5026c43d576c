using System.Text;

namespace Engine;

public static class StringExtensions
{
    /// <summary>Splits a name from code into words: StaminaRegen becomes Stamina Regen.</summary>
    public static string ToSentence(this string variableName)
    {
        var words = new StringBuilder();
        foreach (char letter in variableName)
        {
            if (char.IsUpper(letter)) words.Append(' ');
            words.Append(letter);
        }
        return words.ToString().TrimStart();
    }
}
