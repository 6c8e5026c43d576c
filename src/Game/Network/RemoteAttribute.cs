namespace PexloGames;

/// <summary>
/// Lets other players call a public method by name through the object's <see cref="NetView"/>. Calls from players who may not, or with
/// wrong arguments, are dropped before they get here. Allowed argument types are bool, byte, int, string, byte[], int[], Vector3 and
/// Quaternion.
/// </summary>
/// <param name="rule">What <see cref="FairPlay"/> checks before the call runs here.</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RemoteAttribute(From from, Rule rule) : Attribute
{
    public From From { get; } = from;
    public Rule Rule { get; } = rule;

    /// <summary>It builds something anew, and a game can't do that as often as somebody may ask for it.</summary>
    public bool TakesLong { get; init; }
}

/// <summary>What has to be true for a call of another player's game.</summary>
public enum Rule
{
    /// <summary>Always allowed: it changes only how the sender's own things look, or the master decides it.</summary>
    Free,

    /// <summary>He places a thing of his own that players may place.</summary>
    Place,
    /// <summary>He removes a thing of his own.</summary>
    Remove,
    /// <summary>He speaks for himself.</summary>
    Self,
    /// <summary>The dinosaur is his. Its ID is the first number.</summary>
    Ride,

    /// <summary>Not in the story.</summary>
    Match,
    /// <summary><see cref="Ride"/> and <see cref="Match"/>.</summary>
    RideInMatch,
    Respawn,
    /// <summary>He is near enough, has learnt it, and does it no faster than anybody can.</summary>
    Strike,
    TakeFood,
    Chat,
}
