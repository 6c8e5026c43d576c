/*
 * Drives a running game from outside, frame by frame, and reads back what came of it. The methods
 * that send input change it inside Do, which enters the game for just that call, and then run
 * frames outside of Do so that the game can react. Time passes only through runFrame, so nothing
 * moves between two calls. Get and Tree read under the same Do; Get follows a path with Member,
 * one name after the other. Click first asks PlaceOnScreen where its target is, then sends the
 * same two touches as Tap.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using System.Text;

namespace Engine;

/// <summary>Plays the game for tests and scripts, with the same input that a player has. Results are read from the world.</summary>
public sealed class ScriptedPlayer(RunningGame game, Action runFrame)
{
    /// <summary>
    /// DeclaredOnly is there because Member climbs the base types itself. In that way it also finds
    /// private members of base classes, which reflection leaves out when it is asked about a
    /// derived type.
    /// </summary>
    const BindingFlags anyone = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Rounds to whole frames, so less than half a frame runs none.
    /// </summary>
    public void Run(float seconds) => Frames((int)MathF.Round(seconds * Time.FramesPerSecond));

    public void Frames(int count)
    {
        for (int i = 0; i < count; i++) runFrame();
    }

    /// <summary>Continues until the condition is true or the time is over. Returns the condition.</summary>
    public bool RunUntil(Func<bool> isSo, float seconds)
    {
        // The condition is tested before each frame and once more after the last. With 3 frames
        // that makes up to 4 tests, and with 0 seconds still one.
        for (int left = (int)MathF.Round(seconds * Time.FramesPerSecond); left > 0; left--)
        {
            if (Do(isSo)) return true;
            runFrame();
        }
        return Do(isSo);
    }

    public void Hold(Key key, float seconds)
    {
        Do(() => Input.Set(key, true));
        Run(seconds);
        // No frame runs after the release, so the game notices it only in the next one. Press adds
        // that frame itself.
        Do(() => Input.Set(key, false));
    }

    public void Press(Key key)
    {
        Hold(key, Time.FrameSeconds);
        Frames(1);
    }

    public void Type(string text)
    {
        Do(() => Input.Type(text));
        Frames(1);
    }

    /// <summary>Clicks a widget or an object in the world by its path. Throws if something else covers it.</summary>
    public void Click(string path)
    {
        // The place is looked up once, before the press. If the target moves during the frame of
        // the press, the release still happens at the old place.
        var at = Do(() => PlaceOnScreen(path));
        Touch(at, true);
        Touch(at, false);
    }

    public void Tap(Vector2 pixels)
    {
        Touch(pixels, true);
        Touch(pixels, false);
    }

    public void Drag(Vector2 from, Vector2 to, float seconds = 1 / 3f)
    {
        // At least 1, because the loop divides by it.
        int frames = Math.Max(1, (int)MathF.Round(seconds * Time.FramesPerSecond));
        // Both ends are included: 4 frames give the shares 0, 0.25, 0.5, 0.75 and 1, so 5 touches.
        // The release at the end takes one more frame.
        for (int i = 0; i <= frames; i++) Touch(Vector2.Lerp(from, to, i / (float)frames), true);
        Touch(to, false);
    }

    public void Touch(Vector2 pixels, bool down)
    {
        Do(() => Input.SetPointer(pixels, down));
        Frames(1);
    }

    public void Turn(float lines)
    {
        Do(() => Input.TurnWheel(lines));
        Frames(1);
    }

    /// <summary>Reads a value: <c>Object.Component.member.member</c>, or starting with a type: <c>GameManager.instance.Rider</c>.</summary>
    public object? Get(string path) => Do(() =>
    {
        string[] names = path.Split('.');
        // A type counts only if the second name is one of its public static members, inherited
        // ones included. Otherwise the first name is taken for an object, so an object may share
        // its name with a type.
        var type = game.Setup.Code.Append(typeof(Objects).Assembly).SelectMany(assembly => assembly.GetTypes())
            .FirstOrDefault(type => type.Name == names[0] && names.Length > 1
                && type.GetMember(names[1], BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy).Length > 0);
        object? here = type is null ? Objects.Named(names[0]) : null;
        if (here is null && type is null) return null;

        foreach (string name in names.Skip(1))
        {
            // The type serves only the first step, where a static member is read and there is no
            // object yet. From then on the type of the value itself decides.
            here = Member(here, type ?? here!.GetType(), name);
            type = null;
            // Null in the middle of a path ends it, so the caller can't tell an empty value from a
            // name that doesn't exist.
            if (here is null) return null;
        }
        return here;
    });

    /// <summary>Lists all objects, or those below one, with their components.</summary>
    public string Tree(string? path = null) => Do(() =>
    {
        var text = new StringBuilder();
        // An unknown path gives no roots and therefore an empty text, not an exception.
        var roots = path is null ? Scenes.All.SelectMany(scene => scene.Roots) : Objects.Named(path) is { } one ? [one] : [];
        foreach (var o in roots.SelectMany(root => root.AllBelow(alsoInactive: true)))
        {
            var components = o.GetAll<Component>().Select(c => c.GetType().Name + (c.Enabled ? "" : " (off)"));
            text.AppendLine($"{o.Path}  {string.Join(", ", components)}{(o.IsActive ? "" : "  (inactive)")}");
        }
        return text.ToString();
    });

    /// <summary>
    /// The order matters: a string is also an IEnumerable and would otherwise be split into its
    /// letters. Lists are converted item by item, and numbers have a decimal point whatever the
    /// language of the machine.
    /// </summary>
    public static string ToText(object? value) => value switch
    {
        null => "nothing",
        string text => text,
        SceneObject o => o.Path,
        Component c => $"{c.Object.Path}, {c.GetType().Name}",
        IEnumerable list => string.Join("; ", list.Cast<object?>().Select(ToText)),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };

    static object? Member(object? of, Type type, string name)
    {
        // On an object, a component with exactly this type name comes first, then what Find
        // returns, and only then the fields and properties of SceneObject itself.
        if (of is SceneObject o && (o.GetAll<Component>().FirstOrDefault(c => c.GetType().Name == name) ?? (object?)o.Find(name)) is { } found) return found;

        // Goes from the derived type to its bases, so the nearest declaration wins. Within one
        // type, a field comes before a property.
        for (var here = type; here is not null; here = here.BaseType)
        {
            if (here.GetField(name, anyone) is { } field) return field.GetValue(of);
            if (here.GetProperty(name, anyone) is { } property) return property.GetValue(of);
        }
        return null;
    }

    static Vector2 PlaceOnScreen(string path)
    {
        var thing = Objects.Named(path) ?? throw new InvalidOperationException($"There is no '{path}' to click on");
        // Without a widget, the thing is in the world and is seen through the main camera. Z has
        // to be above 0, and a missing camera ends in the same exception.
        if (thing.Get<Widget>() is null)
            return Camera.Main.Alive()?.ToScreen(thing.Position) is { Z: > 0 } seen
                ? new(seen.X, seen.Y) : throw new InvalidOperationException($"'{path}' is not in sight");

        var at = thing.GetAbove<Interface>()!.ToScreen(thing.Position);
        var reached = Pointer.At(at);
        // Climbs from the object that the pointer would reach. If it passes the target, the target
        // itself or something below it was hit, and the click counts.
        for (var above = reached; above.Alive() is { } here; above = here.Parent)
            if (here == thing) return at;
        // The target may also be a part of something clickable, such as a label on a button: then
        // it is enough to reach the object with the nearest listener.
        if (thing.GetAbove<IPointerListener>() is Component around && around.Object == reached) return at;

        string why = reached is null ? "nothing there takes clicks" : $"'{reached.Path}' lies over it";
        throw new InvalidOperationException($"'{path}' cannot be clicked: {why}");
    }

    /// <summary>
    /// The game is left when the function has returned, and also when it throws.
    /// </summary>
    T Do<T>(Func<T> what)
    {
        using var _ = game.Enter();
        return what();
    }

    void Do(Action what)
    {
        using var _ = game.Enter();
        what();
    }
}
