using System.Numerics;

namespace Engine;

/// <summary>All camera shakes that are running. They are added to the camera's pose, so nothing remains when they are over.</summary>
static class Shakes
{
    const float swingsPerSecond = 11;

    sealed class Shake
    {
        public Vector3 Reach;
        public float Passed, Seconds;
    }

    static readonly PerGame<List<Shake>> all = new(() => []);

    public static void Add(Vector3 reach, float seconds) => all.Value.Add(new Shake { Reach = reach, Seconds = seconds });

    /// <summary>The current offset and rotation of the camera.</summary>
    public static (Vector3 Shift, Quaternion Turn) Now
    {
        get
        {
            if (all.Value.Count == 0) return (Vector3.Zero, Quaternion.Identity);

            var sum = Vector3.Zero;
            foreach (var shake in all.Value)
            {
                float left = 1 - shake.Passed / shake.Seconds;
                sum += shake.Reach * (left * left * MathF.Sin(shake.Passed * swingsPerSecond * MathF.Tau));
            }
            const float degreesPerUnit = 4;
            return (sum, Turn.By(new Vector3(sum.Y, sum.X, sum.Z) * degreesPerUnit));
        }
    }

    public static void Step(float delta)
    {
        var shakes = all.Value;
        for (int i = shakes.Count - 1; i >= 0; i--)
            if ((shakes[i].Passed += delta) >= shakes[i].Seconds) shakes.RemoveAt(i);
    }
}
