/*
 * Turns a controller's names and condition texts into indices and small records, so that playing
 * it needs few lookups by name. For builds one plan per controller and model and hands it out
 * again later. The constructor works in a fixed order: parameters, then states, then the
 * transitions and lists that refer to states by index. Mistakes in the content are logged rather
 * than thrown, and leave -1, a dropped transition or a condition that never holds. WayPlan.IsOpen
 * later tests the conditions against an array of parameter values.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>An animator controller, prepared for one model: names are resolved to indices, and clips are looked up.</summary>
sealed partial class ControllerPlan
{
    static readonly PerGame<Dictionary<(AnimatorController, ModelFile?), ControllerPlan>> made = new(() => []);

    /// <summary>
    /// From a parameter's hash to its index in Parameters, and so also in FirstValues.
    /// </summary>
    readonly Dictionary<int, int> places = [];
    /// <summary>
    /// Hashes already logged as missing: parameters as they are, states with all bits inverted, so
    /// that a state and a parameter of the same name each get their warning.
    /// </summary>
    readonly HashSet<int> told = [];

    public AnimatorController Controller { get; }
    public AnimatorParameter[] Parameters { get; }
    public float[] FirstValues { get; }
    public StatePlan[] States { get; }
    public WayPlan[] Anywhere { get; }
    public AnimationClip[] Clips { get; }

    /// <summary>The parameters that are set by curves of the clips.</summary>
    public int[] Driven { get; }

    ControllerPlan(AnimatorController controller, ModelFile? model)
    {
        // All kinds are stored as floats in one list, a flag as 1 or 0 and a trigger as 0, so one
        // index serves the parameter and its value.
        Controller = controller;
        (string Name, ParameterKind Kind, float Value)[] all =
        [
            .. controller.numbers.Select(p => (p.Key, ParameterKind.Float, p.Value)),
            .. controller.counts.Select(p => (p.Key, ParameterKind.Int, (float)p.Value)),
            .. controller.flags.Select(p => (p.Key, ParameterKind.Bool, p.Value ? 1f : 0)),
            .. controller.triggers.Select(name => (name, ParameterKind.Trigger, 0f)),
        ];
        Parameters = [.. all.Select(p => new AnimatorParameter(p.Name, Animator.Hash(p.Name), p.Kind))];
        FirstValues = [.. all.Select(p => p.Value)];
        // With a repeated name the first parameter is the one found; the second keeps its place in
        // the arrays, so later indices do not move.
        for (int i = 0; i < Parameters.Length; i++)
            if (!places.TryAdd(Parameters[i].Id, i)) Tell($"has '{Parameters[i].Name}' twice");

        // Each StatePlan receives this unfinished plan: parameters can be looked up by now, but
        // States is still null.
        States = [.. controller.states.Select(state => new StatePlan(state.Key, state.Value, this, model))];
        // A second pass, because a transition may lead to a state further down the list, and
        // FindState needs the whole array.
        for (int i = 0; i < States.Length; i++)
        {
            var state = controller.states.GetAt(i).Value;
            States[i].Next = ReadWays(state.next);
            // A state that is part of no other refers to itself; a name that is not found gives
            // -1.
            States[i].Whole = state.partOf is { } whole ? FindState(whole) : i;
            States[i].Beneath = state.over is { } beneath ? FindState(beneath) : -1;
        }
        var informed = controller.behaviours.Select(behaviour => behaviour.states.Select(StateNamed).ToHashSet()).ToArray();
        // An unknown state name put -1 into the set, which matches no index here.
        for (int i = 0; i < States.Length; i++) States[i].Behaviours = [.. Enumerable.Range(0, informed.Length).Where(behaviour => informed[behaviour].Contains(i))];
        foreach (int state in controller.standing.Select(FindState).Where(state => state >= 0)) States[state].Stands = true;
        foreach (int state in controller.carried.Select(FindState).Where(state => state >= 0)) States[state].IsCarried = true;
        Anywhere = ReadWays(controller.anywhere);
        Clips = [.. States.SelectMany(state => state.Clips).Select(played => played.Clip).OfType<AnimationClip>().Distinct()];
        // Curves whose id matches no parameter drop out, and a parameter driven by several clips
        // is listed once.
        Driven = [.. Clips.SelectMany(clip => clip.Curves).Select(curve => places.GetValueOrDefault(curve.Id, -1)).Where(place => place >= 0).Distinct()];
    }

    public static ControllerPlan For(AnimatorController controller, ModelFile? model)
    {
        if (!made.Value.TryGetValue((controller, model), out var plan)) made.Value[(controller, model)] = plan = new ControllerPlan(controller, model);
        return plan;
    }

    /// <summary>The index of a parameter, or -1.</summary>
    public int PlaceOf(int id) => places.GetValueOrDefault(id, -1);

    /// <summary>Like <see cref="PlaceOf"/>, and logs a missing parameter once.</summary>
    public int Find(int id)
    {
        if (places.TryGetValue(id, out int place)) return place;
        if (told.Add(id)) Log.Warning($"The animator controller '{Controller.AssetName}' has no parameter '{Animator.NameOf(id)}'");
        return -1;
    }

    public int StateNamed(string name)
    {
        int state = States.Length - 1;
        while (state >= 0 && States[state].Name != name) state--; // asked in steady frames: a search by a function would cost memory
        if (state < 0 && told.Add(~Animator.Hash(name))) Log.Warning($"The animator controller '{Controller.AssetName}' has no state '{name}'");
        return state;
    }

    /// <summary>
    /// Unlike Find, this logs at each call and suggests existing names, which suits reading
    /// conditions rather than steady frames.
    /// </summary>
    public int FindNumber(string name)
    {
        int place = PlaceOf(Animator.Hash(name));
        if (place < 0) Tell($"has no parameter '{name}'. It has: {Mistake.Choice(name, Parameters.Select(p => p.Name))}");
        return place;
    }

    int FindState(string name)
    {
        int state = Array.FindIndex(States, state => state.Name == name);
        if (state < 0) Tell($"has no state '{name}'. It has: {Mistake.Choice(name, States.Select(state => state.Name))}");
        return state;
    }

    /// <summary>
    /// Keeps the order of the transitions and leaves out those whose target is unknown. Commas in
    /// the text separate conditions that must all hold; an empty text gives none, so that
    /// transition is open at once.
    /// </summary>
    WayPlan[] ReadWays(List<Transition> ways)
    {
        List<WayPlan> read = [];
        foreach (var way in ways)
        {
            if (FindState(way.to) is >= 0 and var to)
                read.Add(new WayPlan(to, way.over, way.again, [.. way.when.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(ReadCondition)]));
        }
        return [.. read];
    }

    /// <summary>
    /// For example, "velY &gt; 0.1" becomes Above with the index of velY and 0.1, "!Flying" becomes
    /// Off, and "end" becomes End with 1, as its missing number counts as 0 and is raised to 1.
    /// </summary>
    Condition ReadCondition(string text)
    {
        var match = ConditionText().Match(text);
        if (!match.Success)
        {
            Tell($"""does not say when: '{text}'. It may say: "end", "end 3", "Flying", "!Flying", "velY > 0.1", "attackAnimIndex = 1" """);
            // Never keeps the transition closed; leaving the condition out would let it open too
            // easily.
            return new Condition(Test.Never, -1, 0);
        }
        string name = match.Groups["name"].Value, sign = match.Groups["sign"].Value;
        float number = match.Groups["number"] is { Success: true } value ? float.Parse(value.Value, CultureInfo.InvariantCulture) : 0;
        if (name == "end") return new Condition(Test.End, -1, Math.Max(1, number));

        var test = sign switch { ">" => Test.Above, "<" => Test.Below, "=" => Test.Equal, _ => match.Groups["not"].Success ? Test.Off : Test.On };
        int place = FindNumber(name);
        return new Condition(place < 0 ? Test.Never : test, place, number);
    }

    void Tell(string what) => Log.Error($"The animator controller '{Controller.AssetName}' {what}");

    /// <summary>
    /// The name is matched lazily, so that spaces before the sign stay out of it; with them its
    /// hash would not be found.
    /// </summary>
    [GeneratedRegex(@"^((?<name>end)( (?<number>\d+))?|(?<not>!)?(?<name>[^<>=!]+?)(\s*(?<sign>[<>=])\s*(?<number>-?[\d.]+))?)$")]
    private static partial Regex ConditionText();
}

enum Test { On, Off, Above, Below, Equal, End, Never }

/// <summary>
/// Parameter is -1 for End and for Never, which read no value.
/// </summary>
readonly record struct Condition(Test Test, int Parameter, float Value);

/// <summary>A transition to another state. It can start when all conditions are met.</summary>
sealed record WayPlan(int To, float Over, bool Again, Condition[] Conditions)
{
    /// <summary>
    /// An End condition holds as soon as the time to that end is no more than Over: with Over at
    /// 0.25, from 0.25 seconds before it.
    /// </summary>
    public bool IsOpen(float[] values, PlayedState from)
    {
        foreach (var condition in Conditions)
        {
            // The index -1 must not reach the array.
            float value = condition.Parameter < 0 ? 0 : values[condition.Parameter];
            bool holds = condition.Test switch
            {
                Test.On => value != 0,
                Test.Off => value == 0,
                Test.Above => value > condition.Value,
                Test.Below => value < condition.Value,
                Test.Equal => value == condition.Value,
                Test.End => from.SecondsTo(condition.Value) <= Over,
                _ => false,
            };
            if (!holds) return false;
        }
        return true;
    }

    public bool WaitsForEnd => Array.Exists(Conditions, static condition => condition.Test == Test.End);
}
