/*
 * Fills one card from a GamePromoInfo. SetGameDetails is meant for one call per card, because it
 * adds a click handler without removing an earlier one.
 */
namespace PexloGames;

/// <summary>A card that recommends another game, with a button to its page.</summary>
public sealed class GamePromoDisplay : Component
{
    public Sprite icon = null!, promoImage = null!;
    public Label title = null!, description = null!;
    public Button downloadButton = null!;

    public void SetGameDetails(GamePromoInfo game)
    {
        (icon.sprite, promoImage.sprite) = (game.Icon, game.Image);
        title.text = game.Title;
        // The description is a term to be looked up, while the title is shown as it stands.
        DynamicLocalizedUILabel.On(description).SetTextFromTerm(game.Desc);
        SetDownloadButtonAction(game);
    }

    void SetDownloadButtonAction(GamePromoInfo game)
    {
        string link = game.Link;
        downloadButton.Clicks.Add(() =>
        {
            Platform.OpenUrl(link);
            Debug.Log("opening " + link);
        });
    }
}
