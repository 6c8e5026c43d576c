namespace PexloGames;

/// <summary>Random numbers for background animals and people. They do not use the shared generator, whose sequence decides fights.</summary>
struct OwnLuck(Vector3 home)
{
    const float goldenShare = 0.618034f; // the golden ratio spreads the values evenly without repeats

    float last = MathF.Abs(home.X + home.Z) % 1;

    public float Range(float from, float to) => Numbers.Lerp(from, to, last = (last + goldenShare) % 1);
}
