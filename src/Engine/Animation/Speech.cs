using System.Numerics;

namespace Engine;

/// <summary>The face of somebody who speaks: his mouth opens with the syllables, and his brows rise now and then.</summary>
sealed class Speech(ModelFile model)
{
    /// <summary>The open mouth of a model waits so deep in its head.</summary>
    const float depth = 0.03f;

    /// <summary>Two rhythms that open the mouth where they meet, in radians per second.</summary>
    const float slowSyllables = 19, fastSyllables = 31;

    const float browHeight = 0.014f, browsPerSecond = 0.35f;

    readonly int lips = model.NodeIndex("lips"), leftBrow = model.NodeIndex("brow.L"), rightBrow = model.NodeIndex("brow.R");

    float seconds;

    public void Step(Pose pose, float delta)
    {
        seconds += delta;
        if (lips >= 0 && MathF.Sin(seconds * slowSyllables) + MathF.Sin(seconds * fastSyllables) > 0) pose.Local.Moves[lips].Z += depth;

        float raised = browHeight * MathF.Max(0, MathF.Sin(seconds * browsPerSecond * MathF.Tau));
        if (leftBrow >= 0) pose.Local.Moves[leftBrow].Y += raised;
        if (rightBrow >= 0) pose.Local.Moves[rightBrow].Y += raised;
    }
}
