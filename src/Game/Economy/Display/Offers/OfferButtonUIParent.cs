namespace PexloGames;

/// <summary>The scrolling column with the buttons of all groups of offers.</summary>
public sealed class OfferButtonUIParent : UIParent
{
    public ScrollView scrollView = null!;
    public Grid offerButtonGrid = null!;

    /// <summary>With many groups. With fewer, the world is clicked where their buttons would be.</summary>
    float fullHeight;

    public OfferButtonUI? SpawnOfferButton(Template buttonPrefab, TimeDelay? timeDelay, bool showOnTop)
    {
        var made = Interface.AddChild(offerButtonGrid.Object, buttonPrefab);
        if (showOnTop) made.SiblingIndex = 0;
        Arrange();
        if (made.Get<OfferButtonUI>() is { } button) return button;

        Debug.LogError($"You have not assigned the OfferButtonUI script to the offer button prefab: {buttonPrefab.Name}");
        return null;
    }

    public void RemoveButton(OfferButtonUI offerButton)
    {
        Objects.Destroy(offerButton.Object);
        Arrange();
    }

    protected override void OnCreated()
    {
        fullHeight = scrollView.Object.Get<Widget>()!.height;
        Arrange();
    }

    void Arrange()
    {
        offerButtonGrid.Reposition();
        scrollView.Object.Get<Widget>()!.height = MathF.Min(fullHeight, offerButtonGrid.Object.Children.Count * offerButtonGrid.cell.Y);
        scrollView.ResetPosition();
    }
}
