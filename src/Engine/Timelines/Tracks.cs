using System.Numerics;

namespace Engine;

[ContentRecord]
public sealed class PlainClip : TrackClip;

/// <summary>Its object is active exactly during the clips.</summary>
public sealed class ActivationTrack : Track<PlainClip>
{
    public SceneObject? target;

    /// <summary>Stays as it is after the end.</summary>
    public bool keepsState;
}

[ContentRecord]
public sealed class StateClip : TrackClip
{
    /// <summary>A state of the animator's controller.</summary>
    public string state = "";
}

/// <summary>Plays states of a character.</summary>
public sealed class AnimationTrack : Track<StateClip>
{
    public Animator? target;
}

[ContentRecord]
public sealed class PathPoint
{
    public float time;
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;
}

/// <summary>Carries an object along points: a camera, a boat.</summary>
public sealed class MovementTrack : Track<PlainClip>
{
    public SceneObject? target;

    /// <summary>Seen from the target's parent. The times count from the start of play.</summary>
    public List<PathPoint> points = [];
}

[ContentRecord]
public sealed class CameraClip : TrackClip
{
    public VirtualCamera? camera;
}

/// <summary>Makes virtual cameras live, one after the other.</summary>
public sealed class CameraTrack : Track<CameraClip>;

[ContentRecord]
public sealed class TimeDilationClip : TrackClip
{
    public float timeScale = 1;
}

/// <summary>Slows or quickens the whole game.</summary>
public sealed class TimeDilationTrack : Track<TimeDilationClip>;

[ContentRecord]
public sealed class CallClip : TrackClip
{
    public Calls what = new();
}

/// <summary>Calls methods at the starts of its clips. What is skipped is still called at the end.</summary>
public sealed class CallTrack : Track<CallClip>;
