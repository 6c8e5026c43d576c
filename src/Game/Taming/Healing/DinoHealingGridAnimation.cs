/*
 * Moves the buttons of a grid between minY and their layout heights, fading them and moving the
 * arrow along. Toggle picks AnimateGridOpen or Reset by isOpen, and both return at once if the
 * grid is already in the wanted state. Opening records the heights that later calls rely on.
 */
namespace PexloGames;

/// <summary>Folds the medicines out of the arrow below them, and back in.</summary>
public sealed class DinoHealingGridAnimation : Component
{
    const float EXPAND_ARROW_OPEN_OFFSET = 170, arrowSeconds = 0.5f, quarterTurn = 90;

    public Grid grid = null!;
    public Button expandArrow = null!;

    /// <summary>Where the folded buttons lie.</summary>
    public float minY = -100;
    public float moveTime = 0.5f;

    readonly Dictionary<SceneObject, float> gridTransformsYPos = [];
    float arrowOriginalYPos;
    bool isOpen;

    /// <summary>What the arrow does.</summary>
    [ByName]
    public void Toggle()
    {
        if (isOpen) Reset();
        else AnimateGridOpen();
    }

    public void AnimateGridOpen()
    {
        if (isOpen) return;

        isOpen = Object.ActiveSelf = true;
        arrowOriginalYPos = expandArrow.Object.LocalPosition.Y;
        foreach (var child in grid.Object.Children)
        {
            // The layout height is read at the first opening only, since afterwards the child may
            // lie at minY.
            float unfolded = gridTransformsYPos.TryGetValue(child, out float known) ? known : gridTransformsYPos[child] = child.LocalPosition.Y;
            child.Get<Panel>()?.FadeTo(1, moveTime);
            child.LocalPosition = child.LocalPosition with { Y = minY };
            child.MoveLocalYTo(unfolded, moveTime);
        }
        // The first child sets the arrow's height: if it unfolds to 200, the arrow goes to 370. An
        // empty grid leaves the arrow alone.
        if (grid.Object.Children.Count > 0) MoveArrow(gridTransformsYPos[grid.Object.Children[0]] + EXPAND_ARROW_OPEN_OFFSET, quarterTurn);
    }

    public void Reset()
    {
        // Before the first opening arrowOriginalYPos is 0, and folding would send the arrow there.
        if (!isOpen) return;

        isOpen = false;
        foreach (var child in grid.Object.Children)
        {
            child.Get<Panel>()?.FadeTo(0, moveTime);
            child.MoveLocalYTo(minY, moveTime);
        }
        MoveArrow(arrowOriginalYPos, -quarterTurn);
    }

    void MoveArrow(float y, float degrees)
    {
        expandArrow.Object.MoveLocalYTo(y, arrowSeconds);
        expandArrow.Object.TurnTo(new Vector3(0, 0, degrees), arrowSeconds);
    }
}
