namespace PexloGames.Abilities;

/// <summary>Talent: deals extra damage as <see cref="Horns"/> does, and says so in larger, yellow letters.</summary>
public sealed class Cripple : Horns
{
    protected override Colour MessageColour => new(1, 0.92156863f, 0.015686275f);
    protected override float MessageScale => 2;
}
