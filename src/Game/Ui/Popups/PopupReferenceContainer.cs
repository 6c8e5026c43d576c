namespace PexloGames;

public enum POPUPS { evolvePopup, habitatCraftingPopup }

/// <summary>Opens popups that far parts of the game know only by a key.</summary>
[Unfinished("nothing opens yet")]
public sealed class PopupReferenceContainer : Component
{
    static readonly PerGame<PopupReferenceContainer?> instance = new(() => null);

    public OrderedDictionary<POPUPS, PopupWindow> popupDictionary = [];

    public static PopupReferenceContainer? Instance => instance.Value.Alive();

    public void ShowPopup(POPUPS popup) { }

    protected override void OnCreated() => instance.Value = this;
}
