/*
 * Removes marks from a text: where MarkAt gives a length, that many characters are skipped,
 * otherwise one is kept.
 */
namespace Engine;

public static partial class Markup
{
    public static string Strip(string text)
    {
        if (!text.Contains('[')) return text;

        var result = new System.Text.StringBuilder(text.Length);
        for (int i = 0; i < text.Length;)
        {
            int mark = MarkAt(text.AsSpan(i));
            if (mark == 0) result.Append(text[i++]);
            i += mark;
        }
        return result.ToString();
    }
}
