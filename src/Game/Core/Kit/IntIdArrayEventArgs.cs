/*
 * Hands listeners the sender's own array, not a copy, so they share changes to its elements.
 */
namespace PexloGames;

public class IntIdArrayEventArgs(int[] id) : EventArgs
{
    public int[] ID { get; set; } = id;
}
