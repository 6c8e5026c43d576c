namespace Engine;

public enum ParameterKind { Float, Int, Bool, Trigger }

public readonly record struct AnimatorParameter(string Name, int Id, ParameterKind Kind);

/// <summary>Which clock an animator follows.</summary>
public enum AnimatorClock
{
    /// <summary>It stands still while the game is paused.</summary>
    Game,
    Real,
}

/// <summary>
/// Moves a character: plays the states of its controller, calls what happens in their clips, and keeps the pose that the skin
/// follows. All of it goes on whether or not a camera sees the character.
/// </summary>
[Order(Created = -1000), Unfinished("plays nothing yet")]
public sealed class Animator : Component
{
    public ModelFile? model;
    public AnimatorController? controller;

    /// <summary>1 is the clips' own speed.</summary>
    public float speed = 1;

    /// <summary>The object moves as far as the steps of its clips carry it.</summary>
    public bool movesByClips;

    public AnimatorClock clock;

    /// <summary>Every update. Whoever listens moves the object instead of the clips, by DeltaPosition or as it likes.</summary>
    public event Action<Animator>? Moved { add { } remove { } }

    /// <summary>Every update, when the clips have been mixed: the time to set Goals.</summary>
    public event Action<Animator>? Reaching { add { } remove { } }

    /// <summary>Where the nodes of the model stand. Null without a model.</summary>
    public Pose? Pose { get; }

    /// <summary>How far the clips carried the character in this update, in the world.</summary>
    public System.Numerics.Vector3 DeltaPosition { get; }

    public IReadOnlyList<AnimatorParameter> Parameters => [];

    /// <summary>The clips of the model that the controller plays.</summary>
    public IReadOnlyList<AnimationClip> Clips => [];

    /// <summary>While one state passes into another, the one it comes from.</summary>
    public StateInfo State => default;

    /// <summary>The state it passes into, or null.</summary>
    public StateInfo? NextState => null;

    public bool IsInTransition => NextState is not null;

    /// <summary>The number of a parameter or state, worked out once and used often.</summary>
    public static int Hash(string name)
    {
        uint hash = 2166136261;
        foreach (char letter in name) hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }

    public bool HasParameter(string name) => false;

    public float GetFloat(int id) => 0;
    public int GetInt(int id) => 0;

    /// <summary>A trigger is true until a transition has answered it.</summary>
    public bool GetBool(int id) => false;

    public void SetFloat(int id, float value) { }

    /// <summary>Eases toward the value; about two thirds of the way are done after the damping time.</summary>
    public void SetFloat(int id, float value, float dampTime, float delta) { }

    public void SetInt(int id, int value) { }
    public void SetBool(int id, bool value) { }
    public void SetTrigger(int id) { }
    public void ResetTrigger(int id) { }

    public float GetFloat(string name) => GetFloat(Hash(name));
    public int GetInt(string name) => GetInt(Hash(name));
    public bool GetBool(string name) => GetBool(Hash(name));
    public void SetFloat(string name, float value) => SetFloat(Hash(name), value);
    public void SetInt(string name, int value) => SetInt(Hash(name), value);
    public void SetBool(string name, bool value) => SetBool(Hash(name), value);
    public void SetTrigger(string name) => SetTrigger(Hash(name));
    public void ResetTrigger(string name) => ResetTrigger(Hash(name));

    /// <summary>Is in the state at once, from the given part of its clip on.</summary>
    public void Play(string state, float normalisedTime = 0) { }

    /// <summary>Passes into the state over some seconds.</summary>
    public void CrossFade(string state, float seconds = 0.2f) { }

    /// <summary>This animator's own copy of a behaviour of its controller.</summary>
    public T? GetBehaviour<T>() where T : StateBehaviour => null;

    /// <summary>Where a hand or foot shall be. Without a weight the clips have their way.</summary>
    public Goal this[Limb limb] => new();
}
