using System.Numerics;

namespace Engine;

/// <summary>Oscillations that end where they started.</summary>
sealed class Swings
{
    readonly Vector3[] turns;

    Swings(Vector3[] turns) => this.turns = turns;

    /// <summary>Moves away and swings back with decreasing amplitude. The elasticity is the size of the swings to the other side.</summary>
    public static Swings Punch(Vector3 amount, float seconds, int vibrato, float elasticity)
    {
        int count = Count(seconds, vibrato);
        var turns = new Vector3[count];
        for (int i = 1; i < count - 1; i++)
            turns[i] = amount * (1 - (i - 1) / (float)(count - 2)) * (i % 2 == 1 ? 1 : -elasticity);
        return new(turns);
    }

    public static Swings Shake(float seconds, float strength, int vibrato, float randomness, bool fadesOut)
    {
        int count = Count(seconds, vibrato);
        var turns = new Vector3[count];
        float angle = Scatter(0) * 360;
        for (int i = 1; i < count - 1; i++)
        {
            angle += 180 + (Scatter(i) * 2 - 1) * randomness;
            float reach = fadesOut ? strength * (1 - (i - 1) / (float)(count - 2)) : strength;
            var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
            turns[i] = new Vector3(cos, sin, 0) * reach;
        }
        return new(turns);
    }

    public Vector3 At(float share)
    {
        float place = Math.Clamp(share, 0, 1) * (turns.Length - 1);
        int from = Math.Min((int)place, turns.Length - 2);
        return Vector3.Lerp(turns[from], turns[from + 1], Easing.At(Ease.InOutSine, place - from));
    }

    static int Count(float seconds, int vibrato) => Math.Max(3, (int)MathF.Round(vibrato * seconds) + 2);

    /// <summary>A pseudo-random number that is always the same for an index.</summary>
    static float Scatter(int i) => MathF.Abs(MathF.Sin(i * 78.233f + 12.9898f) * 43758.547f) % 1;
}
