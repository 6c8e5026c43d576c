namespace PexloGames;

/// <summary>Dice for those who only live beside the player: what they do changes nobody's fight.</summary>
struct OwnLuck(Vector3 home)
{
    const float goldenShare = 0.618034f; // never twice the same, and never all of one kind

    float last = MathF.Abs(home.X + home.Z) % 1;

    public float Range(float from, float to) => Numbers.Lerp(from, to, last = (last + goldenShare) % 1);
}
