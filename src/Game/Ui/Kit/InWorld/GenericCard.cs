namespace PexloGames;

/// <summary>A card with a name and a number. Other components set both.</summary>
public class GenericCard : Component
{
    public string itemId = "";
    public Label? nameLabel;
    public Label? countLabel;

    public virtual void InitCard() { }
}
