/*
 * Pairs two values that are set at construction and cannot be reassigned.
 */
namespace PexloGames;

public class SerializableTuple<T1, T2>(T1 item1, T2 item2)
{
    public T1 Item1 { get; } = item1;
    public T2 Item2 { get; } = item2;
}
