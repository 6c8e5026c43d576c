using System.Numerics;

namespace Engine;

/// <summary>The position and rotation of every node relative to its parent. What mixes poses can stop after the first nodes.</summary>
sealed class PoseBuffer(int nodes)
{
    public readonly Vector3[] Moves = new Vector3[nodes];
    public readonly Quaternion[] Turns = new Quaternion[nodes];

    public void CopyFrom(PoseBuffer other) => CopyFrom(other, other.Moves.Length);

    public void CopyFrom(PoseBuffer other, int count)
    {
        other.Moves.AsSpan(0, count).CopyTo(Moves);
        other.Turns.AsSpan(0, count).CopyTo(Turns);
    }

    /// <summary>Blends with another pose.</summary>
    /// <param name="nodes">The root comes first.</param>
    public void Toward(PoseBuffer other, float share, int[] nodes, int count)
    {
        foreach (int node in nodes)
        {
            if (node >= count) break;

            Moves[node] = Vector3.Lerp(Moves[node], other.Moves[node], share);
            Turns[node] = Quaternion.Lerp(Turns[node], other.Turns[node], share);
        }
    }

    /// <summary>Takes the pose of a clip at a given time. Nodes that the clip does not move take the rest pose.</summary>
    public void Take(AnimationClip clip, float seconds, PoseBuffer rest, int count)
    {
        CopyFrom(rest, count);
        foreach (var track in clip.Tracks)
        {
            if (track.Node >= count) break;

            if (track.Turns.Length > 0)
            {
                var (key, share) = Find(track.TurnTimes, seconds);
                Turns[track.Node] = share == 0 ? track.Turns[key] : Quaternion.Lerp(track.Turns[key], track.Turns[key + 1], share);
            }
            if (track.Moves.Length > 0)
            {
                var (key, share) = Find(track.MoveTimes, seconds);
                Moves[track.Node] = share == 0 ? track.Moves[key] : Vector3.Lerp(track.Moves[key], track.Moves[key + 1], share);
            }
        }
    }

    /// <summary>The last key before a time, and the share of the way to the next key.</summary>
    static (int Key, float Share) Find(float[] times, float time)
    {
        int low = 0, high = times.Length - 1;
        if (time <= times[0]) return (0, 0);
        if (time >= times[high]) return (high, 0);

        while (high - low > 1)
        {
            int middle = (low + high) / 2;
            if (times[middle] <= time) low = middle;
            else high = middle;
        }
        return (low, (time - times[low]) / (times[high] - times[low]));
    }
}
