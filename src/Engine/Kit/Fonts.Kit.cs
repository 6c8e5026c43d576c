/*
 * Asks only the font of regular weight about a letter.
 */
using System.Text;

namespace Engine;

public static partial class Fonts
{
    public static bool Has(Rune letter) => FontFile.Of(FontWeight.Regular).Has(letter.Value);
}
