/*
 * Tells whether the font has a letter; glyph 0 means none.
 */
namespace Engine;

partial class FontFile
{
    public bool Has(int letter) => GlyphOf(letter) != 0;
}
