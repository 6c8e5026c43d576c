using System.Numerics;

namespace Engine;

/// <summary>
/// The face of a person. It has a mouth for each mood, and brows that rise with it. While he speaks, his mouth opens with the syllables, and
/// his brows rise now and then.
/// </summary>
sealed class Face(ModelFile model)
{
    /// <summary>Mouths that are not shown wait so deep in the head, as the modeller put them there (its Face.LidDepth).</summary>
    const float depth = 0.03f;

    /// <summary>Two rhythms that open the mouth where they meet, in radians per second.</summary>
    const float slowSyllables = 19, fastSyllables = 31;

    const float browHeight = 0.014f, browsPerSecond = 0.35f, gladBrowHeight = 0.012f, sadBrowDegrees = 15;

    readonly int lips = model.NodeIndex("lips"), leftBrow = model.NodeIndex("brow.L"), rightBrow = model.NodeIndex("brow.R");
    readonly int ownMouth = model.NodeIndex("ownmouth"), gladMouth = model.NodeIndex("gladmouth"), sadMouth = model.NodeIndex("sadmouth");

    float seconds;

    public void Step(Pose pose, Mood mood, bool isSpeaking, float delta)
    {
        float raised = 0;
        if (isSpeaking)
        {
            seconds += delta;
            if (MathF.Sin(seconds * slowSyllables) + MathF.Sin(seconds * fastSyllables) > 0) Move(pose, lips, new(0, 0, depth));
            raised = browHeight * MathF.Max(0, MathF.Sin(seconds * browsPerSecond * MathF.Tau));
        }
        if (mood != Mood.Own && ownMouth >= 0)
        {
            Move(pose, ownMouth, new(0, 0, -depth));
            Move(pose, mood == Mood.Glad ? gladMouth : sadMouth, new(0, 0, depth));
            if (mood == Mood.Glad) raised += gladBrowHeight;
            else
            {
                Tilt(pose, leftBrow, sadBrowDegrees);
                Tilt(pose, rightBrow, -sadBrowDegrees);
            }
        }
        Move(pose, leftBrow, new(0, raised, 0));
        Move(pose, rightBrow, new(0, raised, 0));
    }

    static void Move(Pose pose, int node, Vector3 way)
    {
        if (node >= 0) pose.Local.Moves[node] += way;
    }

    static void Tilt(Pose pose, int node, float degrees)
    {
        if (node >= 0) pose.Local.Turns[node] *= Turn.By(new Vector3(0, 0, degrees));
    }
}
