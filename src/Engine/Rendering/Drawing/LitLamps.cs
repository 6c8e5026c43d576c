/*
 * Picks the lamps that light one camera's picture, at most twelve. Gather empties the list, sets
 * Share and, unless that is 0, hands the lamps that still have reach at this distance to Add,
 * which keeps both arrays in step, sorted from near to far.
 */
using System.Numerics;

namespace Engine;

/// <summary>The lamps nearest to a camera. In daylight there are none.</summary>
public sealed class LitLamps
{
    const int most = 12;
    const float fadesFrom = 35, fadesUntil = 50;

    readonly Vector4[] lamps = new Vector4[most];
    readonly float[] distances = new float[most];
    int count;

    /// <summary>The place of each lamp, and 1 / its reach squared.</summary>
    public ReadOnlySpan<Vector4> Places => lamps.AsSpan(0, count);

    /// <summary>How brightly they shine, from 0 to 1.</summary>
    public float Share { get; private set; }

    internal void Gather(Camera camera, Vector3 eye)
    {
        count = 0;
        Share = camera.SeesWidgets || camera.isOrthographic ? 0 : Sky.Now.Alive()?.lamps ?? 0;
        if (Share == 0) return;

        foreach (var lamp in Objects.All<LampLight>())
        {
            var place = lamp.Object.PointToWorld(lamp.flame);
            float distance = Vector3.Distance(place, eye), reach = lamp.reach * (1 - Numbers.Share(fadesFrom, fadesUntil, distance));
            // A lamp without reach is left out, or this would divide by zero.
            if (reach > 0) Add(new(place, 1 / (reach * reach)), distance);
        }
    }

    void Add(Vector4 lamp, float distance)
    {
        if (count == most && distance >= distances[^1]) return;

        // In a full list the new lamp starts at slot 11, so the farthest one is overwritten.
        int at = count < most ? count++ : most - 1;
        for (; at > 0 && distances[at - 1] > distance; at--) (lamps[at], distances[at]) = (lamps[at - 1], distances[at - 1]);
        (lamps[at], distances[at]) = (lamp, distance);
    }
}
