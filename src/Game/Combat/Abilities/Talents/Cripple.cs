namespace PexloGames.Abilities;

/// <summary>Talent: like <see cref="Horns"/>, but the damage is shown in larger, yellow numbers.</summary>
public sealed class Cripple : Horns
{
    protected override Colour MessageColour => new(1, 0.92156863f, 0.015686275f);
    protected override float MessageScale => 2;
}
