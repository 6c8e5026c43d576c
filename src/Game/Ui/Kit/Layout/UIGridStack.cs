/*
 * Puts each widget below the one before it by keeping a running sum of their heights.
 */
namespace PexloGames;

/// <summary>Stacks widgets of different heights.</summary>
public sealed class UIGridStack : Component
{
    public void StackElements(SceneObject container, List<SceneObject> elements)
    {
        float y = 0;
        foreach (var element in elements)
        {
            if (element.Get<Widget>() is not { } widget) continue;

            widget.PutAt(new(0, y));
            // Heights of 30 and 20 put the widgets at 0 and -30. An element without a widget takes
            // no room.
            y -= widget.Size.Y;
        }
    }
}
