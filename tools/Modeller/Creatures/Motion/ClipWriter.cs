/*
 * Stores baked clips as glTF animations, one channel each for the turns and the offsets of a
 * joint. Add lets Needed choose the frames worth keeping by a measure of error that AddTurns and
 * AddOffsets supply, and leaves out channels that would only repeat the rest pose. Events, curves
 * and the clip's other numbers go into the animation's extras.
 */
using System.Text.Json.Nodes;
using SharpGLTF.Schema2;

namespace Modeller.Creatures;

/// <summary>Writes clips into a model file, without the keys that straight interpolation guesses anyway.</summary>
sealed class ClipWriter(GlbFile file, Skeleton skeleton, Node[] nodes)
{
    /// <summary>
    /// Counted in frames. It also limits how many frames Needed must check again for each longer
    /// gap.
    /// </summary>
    const int longestGap = 30;

    public void Add(BakedClip clip)
    {
        var animation = file.Root.CreateAnimation(clip.Name);
        // The last frame lies at the full length: 46 frames in 1.5 seconds are 1/30 apart.
        float frame = clip.Seconds / (clip.Frames - 1);
        for (int joint = 0; joint < nodes.Length; joint++)
        {
            AddTurns(animation, clip, joint, frame);
            AddOffsets(animation, clip, joint, frame);
        }
        animation.Extras = Extras(clip);
    }

    void AddTurns(Animation animation, BakedClip clip, int joint, float frame)
    {
        // The angle in radians. Abs treats a rotation and its negative as equal, and Min keeps
        // rounding above 1 from making Acos return NaN.
        float Difference(Quaternion a, Quaternion b) => 2 * MathF.Acos(MathF.Min(1, MathF.Abs(Quaternion.Dot(a, b))));
        // Joints that are their own mirror, except the root, may stray about three times as far.
        bool inTheMiddle = skeleton[joint].Mirror == joint && joint > 0;
        var kept = Needed(clip.Frames, inTheMiddle ? .0025f : .0008f, (before, after, share, at) =>
            Difference(Quaternion.Slerp(clip.Turns[before][joint], clip.Turns[after][joint], share), clip.Turns[at][joint]));
        if (kept.Count == 2 && kept.All(at => Difference(clip.Turns[at][joint], Quaternion.Identity) < .003f)) return;
        animation.CreateRotationChannel(nodes[joint], kept.ToDictionary(at => at * frame, at => Quaternion.Normalize(clip.Turns[at][joint])));
    }

    void AddOffsets(Animation animation, BakedClip clip, int joint, float frame)
    {
        var rest = skeleton.FromParent(joint);
        // The tolerance grows with the creature. With the root at 2 it is .0008 for the root,
        // which carries all other joints, and .004 for the rest.
        var kept = Needed(clip.Frames, (joint == 0 ? .0004f : .002f) * skeleton.Root.Place.Y, (before, after, share, at) =>
            Vector3.Distance(Vector3.Lerp(clip.Offsets[before][joint], clip.Offsets[after][joint], share), clip.Offsets[at][joint]));
        if (kept.Count == 2 && kept.All(at => Vector3.Distance(clip.Offsets[at][joint], rest) < .001f)) return;
        animation.CreateTranslationChannel(nodes[joint], kept.ToDictionary(at => at * frame, at => clip.Offsets[at][joint]));
    }

    /// <summary>
    /// Stretches each gap until one more frame would spoil any frame inside it. To go from frame 0
    /// to 4, frames 1 to 3 must be matched at shares 1/4, 2/4 and 3/4. The first and last frames
    /// are kept.
    /// </summary>
    static List<int> Needed(int frames, float tolerance, Func<int, int, float, int, float> error)
    {
        var kept = new List<int> { 0 };
        for (int from = 0; from < frames - 1; from = kept[^1])
        {
            int to = from + 1;
            while (to + 1 < frames && to - from < longestGap && Enumerable.Range(from + 1, to - from).All(at => error(from, to + 1, (at - from) / (to + 1f - from), at) < tolerance)) to++;
            kept.Add(to);
        }
        return kept;
    }

    static JsonObject Extras(BakedClip clip)
    {
        var events = new JsonArray();
        foreach (var call in clip.Events)
        {
            var entry = new JsonObject { ["time"] = Rounded(call.Time), ["name"] = call.Name };
            if (call.Value is { } value) entry["value"] = value;
            // The cast picks the plain Add rather than the generic one.
            events.Add((JsonNode)entry);
        }
        var curves = new JsonObject();
        foreach (var (name, keys) in clip.Curves) curves[name] = new JsonArray([.. keys.Select(key => (JsonNode)new JsonArray(Rounded(key.Time), Rounded(key.Value)))]);
        return new()
        {
            ["loop"] = clip.Loop, ["seconds"] = Rounded(clip.Seconds), ["metres"] = Rounded(clip.Metres), ["degrees"] = Rounded(clip.Degrees),
            ["events"] = events, ["curves"] = curves,
        };
    }

    static float Rounded(float value) => MathF.Round(value, 4);
}
