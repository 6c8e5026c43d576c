using System.Text;

namespace Engine;

public enum Scramble { None, All, Letters, Digits, Own }

/// <summary>Writes the text of a label over time.</summary>
public static class TypeMotion
{
    const string letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ", digits = "0123456789";

    /// <summary>Writes the text letter by letter. Markup is never split, and with scrambling the remaining letters are random ones.</summary>
    public static Tween TypeTo(this Label label, string text, float seconds, bool hasMarkup = true, Scramble scramble = Scramble.None,
        string? characters = null)
    {
        return Tweens.To(() => 0, Show, text.Length, seconds, label).With(Ease.Linear);

        void Show(int shown)
        {
            if (hasMarkup) shown = Markup.NotInside(text, shown);
            label.text = scramble == Scramble.None ? text[..shown] : text[..shown] + Scrambled(text[shown..], shown);
        }

        string Scrambled(string rest, int seed)
        {
            string from = scramble switch
            {
                Scramble.Letters => letters,
                Scramble.Digits => digits,
                Scramble.Own => characters ?? letters,
                _ => letters + digits
            };
            var result = new StringBuilder(rest);
            for (int i = 0; i < rest.Length; i++)
                if (!char.IsWhiteSpace(rest[i])) result[i] = from[(i * 7 + seed * 13) % from.Length];
            return result.ToString();
        }
    }
}
