/*
 * Carries one integer ID to the listeners of an event.
 */
namespace PexloGames;

public class IntIdEventArgs(int id) : EventArgs
{
    public int ID { get; set; } = id;
}
