using System.Numerics;

namespace Engine;

public enum ParameterKind { Float, Int, Bool, Trigger }

public readonly record struct AnimatorParameter(string Name, int Id, ParameterKind Kind);

/// <summary>
/// Plays the states of an animator controller: it calls the events of their clips and gives whoever asks the pose of the model, whether or
/// not a camera sees it. A disabled animator keeps its pose. When it is enabled again it starts from the first state, unless <see
/// cref="keepsState"/> is set.
/// </summary>
[Order(Created = -1000)]
public sealed partial class Animator : Component
{
    static readonly Shared<string, int> hashes = new(Numbers.OfName);

    public ModelFile? model;
    public AnimatorController? controller;

    /// <summary>1 is the clips' own speed.</summary>
    public float speed = 1;

    /// <summary>The object moves as far as the steps of its clips carry it.</summary>
    public bool movesByClips;

    /// <summary>It goes about in the world: its feet hold on to the ground, and it leans into curves.</summary>
    public bool keepsFooting;

    /// <summary>Switched on again, it goes on where it was.</summary>
    public bool keepsState;

    /// <summary>What a person's face shows.</summary>
    public Mood mood;

    /// <summary>The head turns toward it.</summary>
    public SceneObject? LooksAt { get => field.Alive(); set; }

    /// <summary>From 0 to 1: how much the head hangs for want of strength.</summary>
    public float Weariness { get; set; }

    /// <summary>Mouth and brows move as if it spoke.</summary>
    public bool IsSpeaking { get; set; }

    /// <summary>Every update. Whoever listens moves the object instead of the clips, by DeltaPosition or as it likes.</summary>
    public Signal<Animator> Moved { get; } = new();

    /// <summary>Every update, when all characters have moved: the time to set the goals of hands and feet.</summary>
    public Signal<Animator> Reaching { get; } = new();

    public IReadOnlyList<AnimatorParameter> Parameters => Machine?.Plan.Parameters ?? [];

    /// <summary>The clips of the model that the controller plays.</summary>
    public IReadOnlyList<AnimationClip> Clips => Machine?.Plan.Clips ?? [];

    /// <summary>While one state passes into another, the one it comes from.</summary>
    public StateInfo State => Machine?.Current.Info ?? default;

    /// <summary>The state it passes into, or null.</summary>
    public StateInfo? NextState => Machine?.Next?.Info;

    public bool IsInTransition => Machine?.Next is not null;

    /// <summary>The number of a parameter, worked out once and used often.</summary>
    public static int Hash(string name) => hashes[name];

    public float GetFloat(int id) => Value(id);
    public int GetInt(int id) => (int)Value(id);

    /// <summary>A trigger is true until a transition has answered it.</summary>
    public bool GetBool(int id) => Value(id) != 0;

    public void SetFloat(int id, float value) => Value(id) = value;

    /// <summary>Eases toward the value; after the damping time little is left of the way.</summary>
    public void SetFloat(int id, float value, float dampTime, float delta)
    {
        ref float now = ref Value(id);
        now = dampTime <= 0 ? value : float.Lerp(value, now, MathF.Exp(-delta * 2 / dampTime));
    }

    public void SetInt(int id, int value) => Value(id) = value;

    /// <summary>A trigger set to false is taken back.</summary>
    public void SetBool(int id, bool value) => Value(id) = value ? 1 : 0;

    public void SetTrigger(int id) => Value(id) = 1;
    public void ResetTrigger(int id) => Value(id) = 0;

    public float GetFloat(string name) => GetFloat(Hash(name));
    public int GetInt(string name) => GetInt(Hash(name));
    public bool GetBool(string name) => GetBool(Hash(name));
    public void SetFloat(string name, float value) => SetFloat(Hash(name), value);
    public void SetInt(string name, int value) => SetInt(Hash(name), value);
    public void SetBool(string name, bool value) => SetBool(Hash(name), value);
    public void SetTrigger(string name) => SetTrigger(Hash(name));
    public void ResetTrigger(string name) => ResetTrigger(Hash(name));

    /// <summary>Is in the state with the animator's next update, from the given part of its clip on.</summary>
    public void Play(string state, float normalisedTime = 0) => CrossFade(state, 0, normalisedTime);

    /// <summary>Passes into the state over some seconds.</summary>
    public void CrossFade(string state, float seconds = 0.2f, float normalisedTime = 0)
    {
        if (Machine is { } machine && machine.Plan.StateNamed(state) is >= 0 and var index) machine.Request(index, normalisedTime, seconds);
    }

    /// <summary>Swings head and shoulders after a hit, in addition to the clips. It works only with <see cref="keepsFooting"/>.</summary>
    /// <param name="way">In the world, as long as the head shall swing in degrees.</param>
    public void Flinch(Vector3 way) => footing?.Push(Vector3.Transform(way, Quaternion.Inverse(Object.Rotation)));

    /// <summary>Where a hand or foot shall be. Without a weight the clips have their way.</summary>
    public Goal this[Limb limb] => (reaches[(int)limb] ??= new LimbReach()).Goal;

    internal static string NameOf(int id) => hashes.Keys.FirstOrDefault(name => hashes[name] == id) ?? id.ToString();

    /// <summary>A parameter that is not there takes any value and keeps none.</summary>
    ref float Value(int id)
    {
        if (Machine is { } machine && machine.Plan.Find(id) is >= 0 and var place) return ref machine.Values[place];
        nothing = 0;
        return ref nothing;
    }
}
