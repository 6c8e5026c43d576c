namespace Engine;

/// <summary>What somebody's face shows.</summary>
public enum Mood
{
    /// <summary>The face he was born with.</summary>
    Own,
    Glad,
    Sad,
}
