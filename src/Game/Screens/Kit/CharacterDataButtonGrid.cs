/*
 * InitializeGrid empties the grid, makes a button from the template for each entry of
 * characterDataList, in that order, and then lays them out. The caller gets the new buttons, while
 * those of an earlier call are destroyed.
 */
namespace PexloGames;

/// <summary>A grid with a button for each of several kinds of dinosaurs.</summary>
public sealed class CharacterDataButtonGrid : Component
{
    public List<CharacterData> characterDataList = [];
    public Template characterDataButtonPrefab = null!;
    public Grid characterDataButtonGrid = null!;
    public float buttonScale = 1.5f;

    /// <summary>Scrolls when the player drags a button.</summary>
    public ScrollView? scrollView;

    public List<CharacterDataButton> characterDataButtons { get; private set; } = [];

    public List<CharacterDataButton> InitializeGrid()
    {
        // The last child goes until none is left. This relies on DestroyNow taking it out of
        // Children at once, or the loop would not end.
        var place = characterDataButtonGrid.Object;
        while (place.Children.Count > 0) Objects.DestroyNow(place.Children[^1]);
        characterDataButtons = [.. characterDataList.Select(kind => Make(place, kind))];
        characterDataButtonGrid.Reposition();
        return characterDataButtons;
    }

    CharacterDataButton Make(SceneObject place, CharacterData kind)
    {
        var made = Interface.AddChild(place, characterDataButtonPrefab);
        made.LocalScale = new(buttonScale);
        if (scrollView.Alive() is { } list) made.Add<DragScroll>().scrollView = list;
        var button = made.Get<CharacterDataButton>()!;
        // Goes through the property, so that the portrait is set too.
        button.CharacterData = kind;
        return button;
    }
}
