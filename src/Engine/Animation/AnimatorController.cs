namespace Engine;

/// <summary>
/// The states of a type of character, with their clips and transitions. Clips are found by name in the model, so one controller can be used
/// for all dinosaurs.
/// </summary>
public sealed class AnimatorController : DataAsset
{
    /// <summary>Float parameters with their first values.</summary>
    public Dictionary<string, float> numbers = [];
    public Dictionary<string, int> counts = [];
    public Dictionary<string, bool> flags = [];

    /// <summary>Flags that are reset when a transition has used them.</summary>
    public List<string> triggers = [];

    /// <summary>The first state is the one in which every character starts.</summary>
    public OrderedDictionary<string, AnimatorState> states = [];

    /// <summary>
    /// Transitions that can start from any state, the most urgent first. They have priority over a state's own ones, but cannot interrupt a
    /// state to which an earlier one leads.
    /// </summary>
    public List<Transition> anywhere = [];

    /// <summary>The states in which the character stands on its feet.</summary>
    public List<string> standing = [];

    /// <summary>The states in which the character is carried by an animal.</summary>
    public List<string> carried = [];

    /// <summary>Clip events that are called even if the clip is cut short, because somebody waits for them.</summary>
    public List<string> certainEvents = [];

    public List<StateBehaviour> behaviours = [];
}

[ContentRecord]
public sealed class AnimatorState
{
    /// <summary>The clip's name. A star stands for any species: <c>* Attack 1</c>.</summary>
    public string clip = "";

    /// <summary>Several clips that are blended by parameters. It replaces <see cref="clip"/>.</summary>
    public ClipBlend? blend;

    /// <summary>A negative speed plays the clip backwards.</summary>
    public float speed = 1;

    /// <summary>The parameter by which the speed is multiplied.</summary>
    public string? speedFactor;

    /// <summary>True if the clip starts at a random point, so that a herd does not move in step.</summary>
    public bool scattered;

    /// <summary>
    /// A state that continues below this one. If <see cref="part"/> is not set, the legs follow that state while the character moves.
    /// </summary>
    public string? over;

    /// <summary>
    /// The joint from which on the body plays this clip; for a chain, its first joint. The rest of the body continues with the state below.
    /// </summary>
    public string? part;

    /// <summary>The state that this one continues, such as sleeping after lying down. Transitions from any state treat both as one.</summary>
    public string? partOf;

    /// <summary>The transitions to other states. The first one whose conditions are met is used.</summary>
    public List<Transition> next = [];
}

/// <summary>Blends the clips whose positions are nearest to the values of the parameters.</summary>
[ContentRecord]
public sealed class ClipBlend
{
    /// <summary>One or two float parameters.</summary>
    public List<string> by = [];
    public List<ClipPlace> clips = [];

    /// <summary>
    /// True if the last parameter is the speed over ground. Walking clips are then placed by the speed of their own steps, and played
    /// faster or slower to match the actual speed, so that no foot slides.
    /// </summary>
    public bool matchesSteps;
}

[ContentRecord]
public sealed class ClipPlace
{
    public string clip = "";
    public float x, y;
}

[ContentRecord]
public sealed class Transition
{
    public string to = "";

    /// <summary>The conditions: <c>"attacking, attackAnimIndex = 1"</c>, <c>"velY > 0.1"</c>, <c>"!Dead"</c>, or <c>"end"</c> of the clip.</summary>
    public string when = "";

    /// <summary>The length of the transition in seconds.</summary>
    public float over = 0.2f;

    /// <summary>True if it may also lead from the state into itself, which then starts again.</summary>
    public bool again;
}
