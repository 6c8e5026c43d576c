/*
 * Provides the creature for AnimatorTests: a controller as text, a model with one joint and four
 * clips, and two recorders. Events in the clips call methods of Diary by name, while Watcher
 * reports entering, leaving and disabling of states into the same list, so one list shows the
 * order of both. Create puts the parts together and returns the animator with that list.
 */
namespace PexloGames.Tests;

/// <summary>Writes down what its clips and states tell it.</summary>
public sealed class Diary : Component
{
    public List<string> Lines { get; } = [];

    [ByName] public void Stepped() => Lines.Add("step");
    /// <summary>
    /// The clip gives the strength as 3f, and it arrives here as a whole number.
    /// </summary>
    [ByName] public void Bit(int strength) => Lines.Add($"bite {strength}");
    [ByName] public void Mounted() => Lines.Add("mounted");
    [ByName] public void Stung() => Lines.Add("ouch");
    /// <summary>
    /// Has no ByName, unlike the others. The bite names it in an event, and the tests expect that
    /// no "secret" appears.
    /// </summary>
    public void Secret() => Lines.Add("secret");
}

public sealed class Watcher : StateBehaviour
{
    protected override void OnEntered(Animator animator, StateInfo state) => Write(animator, "enter " + state.Name);
    protected override void OnExited(Animator animator, StateInfo state) => Write(animator, "exit " + state.Name);
    protected override void OnDisabled(Animator animator) => Write(animator, "disabled");

    /// <summary>
    /// Needs a Diary on the same object as the animator, which Create takes care of.
    /// </summary>
    static void Write(Animator animator, string line) => animator.Object.Get<Diary>()!.Lines.Add(line);
}

/// <summary>A creature with a walk of one second and a bite of half a second.</summary>
public static class Beast
{
    /// <summary>
    /// "Flying" and "flying" differ only in case, which lets a test prove that they are separate
    /// flags. Dead borrows the clip of Hit and has no blend in either direction.
    /// </summary>
    const string controller = """
        {
          "$type": "AnimatorController",
          "numbers": { "velY": 0, "biteSpeed": 1, "LiftOff": 0 },
          "flags": { "Flying": false, "flying": false, "Dead": false },
          "triggers": ["Hit", "Bite", "Mount"],
          "states": {
            "Walk": { "clip": "Walk" },
            "Bite": { "clip": "* Bite", "speedFactor": "biteSpeed", "next": { "to": "Walk", "when": "end", "over": 0.1 } },
            "Mount": { "clip": "Mount", "next": { "to": "Walk", "when": "end" } },
            "Hit": { "clip": "Hit", "next": { "to": "Walk", "when": "end" } },
            "Dead": { "clip": "Hit", "next": { "to": "Walk", "when": "!Dead" } }
          },
          "anywhere": [
            { "to": "Dead", "when": "Dead" },
            { "to": "Hit", "when": "Hit", "over": 0.1, "again": true },
            { "to": "Bite", "when": "Bite", "over": 0.1 },
            { "to": "Mount", "when": "Mount", "over": 0.1 }
          ],
          "certainEvents": "Mounted",
          "behaviours": { "$type": "Watcher", "states": ["Walk", "Bite", "Mount", "Hit", "Dead"] }
        }
        """;

    /// <summary>
    /// The key has the folder in front, whereas Create loads the controller as "Beast". A GameHost
    /// has to be given these texts before that.
    /// </summary>
    public static IReadOnlyDictionary<string, string> Texts { get; } = new Dictionary<string, string> { ["assets/Beast"] = controller };

    public static ModelFile Model { get; } = new(
        "Beast",
        [new ModelNode("hip", -1, ModelNodeKind.Joint, Vector3.UnitY, Quaternion.Identity)],
        [],
        [
            new AnimationClip("Walk", 1) { Loops = true, Metres = 2, Events = [new(0.5f, "Stepped"), new(1, "Stepped")] },
            new AnimationClip("Beast Bite", 0.5f) { Events = [new(0.25f, "Bit", 3f), new(0.3f, "Secret"), new(0.3f, "Nobody")],
                Curves = [new("LiftOff", (0, 0), (0.25f, 0), (0.5f, 1))] },
            new AnimationClip("Mount", 1) { Events = [new(1, "Mounted")] },
            new AnimationClip("Hit", 0.4f) { Events = [new(0, "Stung")] },
        ]);

    public static (Animator Animator, List<string> Diary) Create()
    {
        var o = new SceneObject("Beast");
        // Inactive until model and controller are set, so the animator is not enabled half
        // finished.
        o.ActiveSelf = false;
        var diary = o.Add<Diary>();
        var animator = o.Add<Animator>();
        animator.model = Model;
        animator.controller = Assets.Load<AnimatorController>("Beast");
        o.ActiveSelf = true;
        return (animator, diary.Lines);
    }
}
