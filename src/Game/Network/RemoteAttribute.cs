namespace PexloGames;

/// <summary>
/// Lets other players call a public method by name through the object's <see cref="NetView"/>. Calls from players who may not, or with
/// wrong arguments, are dropped before they get here. Allowed argument types are bool, byte, int, string, byte[], int[], Vector3 and
/// Quaternion.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RemoteAttribute(From from) : Attribute
{
    public From From { get; } = from;
}
