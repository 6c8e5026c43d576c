namespace PexloGames;

public partial class Store
{
    /// <summary>Deletes the page. If it is open, it is built again.</summary>
    [ByName]
    public void Negate()
    {
        Objects.Destroy(parent);
        parent = null;
        if (currentOpen != this) return;

        currentOpen = null;
        Build();
    }

    [ByName] public void DisableButtons() => ToggleButtons(false);
    [ByName] public void EnableButtons() => ToggleButtons(true);
    [ByName] public void DisableOpenShopButton() => openShopButton.Disable();
    [ByName] public void EnableOpenShopButton() => openShopButton.Enable();

    void ToggleButtons(bool clickable)
    {
        foreach (var button in sorter.Object.GetAllBelow<Button>()) button.ToggleClickability(clickable);
    }

    /// <summary>Scrolls the lists back to their beginning after some seconds.</summary>
    [ByName] public void Set(float after, int amount) => After(Wait.Seconds(after), sorter.ResetScrolls);
}
