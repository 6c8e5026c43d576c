/*
 * Opening drops each child of the grid to minY and moves it up to its remembered height while it
 * fades in; folding moves it back and switches the grid off after moveTime.
 */
namespace PexloGames;

/// <summary>Unfolds the medicine buttons from the arrow above them, and folds them again.</summary>
public sealed class DinoHealingGridAnimation : Component
{
    const float halfTurn = 180;

    public Grid grid = null!;
    public Button expandArrow = null!;

    /// <summary>The height at which the folded buttons lie.</summary>
    public float minY = -100;
    public float moveTime = 0.5f;

    readonly Dictionary<SceneObject, float> gridTransformsYPos = [];

    [ByName]
    public void Toggle()
    {
        if (grid.Object.ActiveSelf) Reset();
        else AnimateGridOpen();
    }

    public void AnimateGridOpen()
    {
        grid.Object.ActiveSelf = true; // activating the grid also lays out new buttons
        foreach (var child in grid.Object.Children)
        {
            // The height is read only at a child's first opening, because folding leaves it at
            // minY. A button laid out at -30 is stored as -30, and the next opening takes that and
            // not -100.
            if (!gridTransformsYPos.TryGetValue(child, out float unfolded)) unfolded = gridTransformsYPos[child] = child.LocalPosition.Y;
            child.LocalPosition = child.LocalPosition with { Y = minY };
            Move(child, unfolded, alpha: 1);
        }
        TurnArrow(halfTurn);
    }

    public void Reset()
    {
        foreach (var child in grid.Object.Children) Move(child, minY, alpha: 0);
        // This tween carries the Id that Move kills, so it has to start after the loop, or the
        // grid would stay active.
        Tweens.Along(static _ => { }, moveTime, this).As(Id).OnComplete(() => grid.Object.ActiveSelf = false);
        TurnArrow(0);
    }

    void Move(SceneObject button, float y, float alpha)
    {
        // Stops a pending switch-off, so that a grid opened again during folding does not vanish.
        Tweens.Kill(Id);
        button.Get<Panel>()?.FadeTo(alpha, moveTime);
        button.MoveLocalYTo(y, moveTime);
    }

    void TurnArrow(float degrees) => expandArrow.Object.TurnTo(new Vector3(0, 0, degrees), moveTime);
}
