/*
 * Shows a rating through the sprite and colour of each star. SetNumberOfStars and the tweening
 * work on the children of this object, while ChangeSpritesColors works on the stars array and the
 * background. TweenStar keeps its tween so that StopTweening can find the object that spins.
 */
namespace PexloGames;

/// <summary>A row with one star for each level.</summary>
public sealed class LevelStars : Component
{
    const string filled = "star_filled", empty = "star_empty";

    public Colour greyOutColour = new(0.5f, 0.5f, 0.5f);
    public Sprite? backgroundSprite;
    public Sprite[] stars = [];

    Tween? starTweener;

    public void SetNumberOfStars(int stars)
    {
        int i = 0;
        // The counter rises only for children with a sprite, so others do not use up a star. With
        // stars = 2, the first two are filled and the rest grey.
        foreach (var child in Object.Children)
            if (child.Get<Sprite>() is { } star) (star.sprite, star.Colour) = i++ < stars ? (filled, Colour.White) : (empty, greyOutColour);
    }

    public void ChangeSpritesColors(Colour colour)
    {
        // Empty stars keep their colour, so they still look unearned.
        foreach (var star in stars)
            if (star.sprite != empty) star.Colour = colour;
        backgroundSprite.Alive()?.Colour = colour;
    }

    /// <summary>Spins one star. The first has number 1.</summary>
    public void TweenStar(int starNum, int spinTimes, float duration) =>
        starTweener = Object.Children[starNum - 1].TurnBy(new(0, 0, -360 * spinTimes), duration);

    public void StopTweening()
    {
        // Only the star spun last is remembered. If none was spun, the scales are left alone too.
        if (starTweener?.Target is not { } spinning) return;

        Tweens.KillOf(spinning);
        foreach (var child in Object.Children) child.LocalScale = Vector3.One;
    }
}
