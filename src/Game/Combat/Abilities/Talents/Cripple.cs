namespace PexloGames.Abilities;

/// <summary>As horns, but seen from afar.</summary>
public sealed class Cripple : Horns
{
    protected override Colour MessageColour => new(1, 0.92156863f, 0.015686275f);
    protected override float MessageScale => 2;
}
