namespace PexloGames;

/// <summary>
/// Opens a public method to other players: they call it by name on the object's <see cref="NetView"/>. What comes from somebody else
/// than stated, or with other arguments, never gets here. Arguments are bool, byte, int, string, byte[], int[], Vector3 and Quaternion.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RemoteAttribute(From from) : Attribute
{
    public From From { get; } = from;
}
