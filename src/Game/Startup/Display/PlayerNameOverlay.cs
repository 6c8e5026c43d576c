/*
 * Writes a player's name and rank into two labels, and shows or hides them with the component
 * itself, through the follower and panel that OnCreated finds on the same object.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>The name and the rank over a player.</summary>
public sealed class PlayerNameOverlay : Component
{
    const float widthOfRank = 24;

    public Label nameLabel = null!;
    public Label? rankLabel;

    UIFollowDistance? follower;
    Panel? panel;

    /// <summary>
    /// The rank adds a fixed 24 to the width, and only while its label is alive: a name 80 wide
    /// gives 104 with it and 80 without.
    /// </summary>
    public Vector2 WrittenSize => nameLabel.WrittenSize + new Vector2(rankLabel.Alive() is null ? 0 : widthOfRank, 0);

    public void SetName(string name) => nameLabel.text = name;

    public void SetRank(int rank) => rankLabel.Alive()?.text = rank.ToString(CultureInfo.InvariantCulture);

    protected override void OnCreated()
    {
        follower = Object.Get<UIFollowDistance>();
        panel = Object.Get<Panel>();
    }

    protected override void OnEnabled() => Show(true);

    protected override void OnDisabled() => Show(false);

    void Show(bool isShown)
    {
        follower.Alive()?.Enabled = isShown;
        panel.Alive()?.alpha = isShown ? 1 : 0;
    }
}
