/*
 * Fills one row of a scoreboard. Initialise takes the values from a player of the match and hands
 * them to Set, which needs no player object and does the writing.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>A row on a scoreboard.</summary>
public sealed class PlayerScoreEntry : Component
{
    public Label placementLabel = null!, playerName = null!, scoreLabel = null!;
    public Colour playerTextColor = Colour.White, otherTextColor = Colour.White;

    public void Initialise(PvPPlayer player, int placement)
    {
        // Without a manager this compares with null, so an existing player counts as somebody
        // else.
        bool isMe = TeamPvPManager.Instance?.localPlayer == player;
        Set(player.netPlayer?.Name ?? "", player.currentScore, placement, isMe);
    }

    public void Set(string name, int score, int placement, bool isMe)
    {
        playerName.text = isMe ? Terms.Say("You") : name;
        playerName.hasMarkup = isMe; // names of others are not trusted to contain markup
        scoreLabel.text = Terms.Number(score);
        placementLabel.text = placement.ToString(CultureInfo.InvariantCulture);
        SetTextColours(isMe ? playerTextColor : otherTextColor);
    }

    /// <summary>
    /// Colours the name alone; score and placement keep their colours.
    /// </summary>
    public void SetTextColours(Colour color) => playerName.Colour = color;
}
