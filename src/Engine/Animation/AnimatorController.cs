namespace Engine;

/// <summary>
/// How a kind of character moves: the states it can be in, the clips they play, and what leads from one to the next. The clips
/// are found by name in the model, so one controller serves all dinosaurs.
/// </summary>
public sealed class AnimatorController : DataAsset
{
    /// <summary>Parameters and their first values.</summary>
    public Dictionary<string, float> numbers = [];
    public Dictionary<string, int> counts = [];
    public Dictionary<string, bool> flags = [];

    /// <summary>Flags that fall back when a transition has answered them.</summary>
    public List<string> triggers = [];

    /// <summary>The first one is where every character begins.</summary>
    public OrderedDictionary<string, AnimatorState> states = [];

    /// <summary>
    /// Ways that lead out of every state, the most urgent first. They go before a state's own, but none disturbs a state that an
    /// earlier one leads to.
    /// </summary>
    public List<Transition> anywhere = [];

    /// <summary>The states in which the character is on its feet.</summary>
    public List<string> standing = [];

    /// <summary>The states in which an animal carries the character.</summary>
    public List<string> carried = [];

    /// <summary>Clip events that someone waits for: they also come when their clip is cut short.</summary>
    public List<string> certainEvents = [];

    public List<StateBehaviour> behaviours = [];
}

[ContentRecord]
public sealed class AnimatorState
{
    /// <summary>The clip's name; <c>* Attack 1</c> is the attack of whatever species it is.</summary>
    public string clip = "";

    /// <summary>Several clips, mixed by parameters, in place of the one above.</summary>
    public ClipBlend? blend;

    /// <summary>Below 0 the clip runs backwards.</summary>
    public float speed = 1;

    /// <summary>A number parameter that the speed is multiplied by.</summary>
    public string? speedFactor;

    /// <summary>Those who begin here begin at different moments of the clip, so that a herd does not move as one.</summary>
    public bool scattered;

    /// <summary>
    /// A state that goes on beneath this one. Without a part the legs keep walking as in that state while the character moves.
    /// </summary>
    public string? over;

    /// <summary>The joint (of a chain its first) from which on the body plays this state's clip. All else does as the state beneath says.</summary>
    public string? part;

    /// <summary>The state that this one goes on with: sleep with lying down. Ways from anywhere treat both alike.</summary>
    public string? partOf;

    /// <summary>Where to go from here. The first way that is open is taken.</summary>
    public List<Transition> next = [];
}

/// <summary>Mixes the clips whose places lie nearest to the parameters' values.</summary>
[ContentRecord]
public sealed class ClipBlend
{
    /// <summary>One or two number parameters.</summary>
    public List<string> by = [];
    public List<ClipPlace> clips = [];

    /// <summary>
    /// The second parameter (or the only one) is the speed over ground: walking clips stand where their own steps carry the
    /// character, and run faster or slower to match it, so that no foot slides.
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

    /// <summary>What must hold: <c>"attacking, attackAnimIndex = 1"</c>, <c>"velY > 0.1"</c>, <c>"!Dead"</c>, <c>"end"</c> of the clip.</summary>
    public string when = "";

    /// <summary>Seconds that the change takes.</summary>
    public float over = 0.2f;

    /// <summary>Also from the state into itself, which then begins anew.</summary>
    public bool again;
}
