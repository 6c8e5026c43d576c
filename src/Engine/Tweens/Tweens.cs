using System.Numerics;

namespace Engine;

/// <summary>Creates tweens for any value, and finds running ones by their ID.</summary>
public static partial class Tweens
{
    public const int Endless = -1;

    static readonly PerGame<List<Tween>> running = new(() => []);
    static readonly PerGame<Ease> usualEase = new(() => Ease.OutQuad);

    /// <summary>The ease for tweens that do not set one.</summary>
    public static Ease UsualEase
    {
        get => usualEase.Value;
        set => usualEase.Value = value;
    }

    public static Tween To(Func<float> get, Action<float> set, float to, float seconds, IMortal? target = null) =>
        Start(new ValueTween<float>(get, set, _ => to, static (a, b, t) => a + (b - a) * t), seconds, target);

    /// <summary>Uses integers all the time.</summary>
    public static Tween To(Func<int> get, Action<int> set, int to, float seconds, IMortal? target = null) =>
        Start(new ValueTween<int>(get, set, _ => to, static (a, b, t) => (int)Math.Round(a + (b - a) * (double)t)), seconds, target);

    public static Tween To(Func<Vector3> get, Action<Vector3> set, Vector3 to, float seconds, IMortal? target = null) =>
        Start(new ValueTween<Vector3>(get, set, _ => to, Vector3.Lerp), seconds, target);

    public static Tween To(Func<Colour> get, Action<Colour> set, Colour to, float seconds, IMortal? target = null) =>
        Start(new ValueTween<Colour>(get, set, _ => to, static (a, b, t) => a.Toward(b, t)), seconds, target);

    /// <summary>Calls an action in every frame with the progress from 0 to 1.</summary>
    public static Tween Along(Action<float> step, float seconds, IMortal? target = null) =>
        Start(new ValueTween<float>(static () => 0, step, static _ => 1, static (a, b, t) => t), seconds, target);

    public static Sequence Sequence() => (Sequence)Start(new Sequence(), 0, null);

    /// <summary>Stops all tweens with this ID. Unless they are completed, the values stay as they are.</summary>
    public static void Kill(object id, bool complete = false) => KillAll(tween => id.Equals(tween.Id), complete);

    /// <summary>Stops all tweens that change this object.</summary>
    public static void KillOf(IMortal target, bool complete = false) => KillAll(tween => ReferenceEquals(tween.Target, target), complete);

    internal static T Start<T>(T tween, float seconds, IMortal? target) where T : Tween
    {
        tween.length = seconds;
        tween.Target = target;
        running.Value.Add(tween);
        return tween;
    }

    /// <summary>Updates all tweens. Those that are started meanwhile begin with the next update.</summary>
    internal static void Advance()
    {
        var all = running.Value;
        int count = all.Count;
        for (int i = 0; i < count; i++)
        {
            var tween = all[i];
            if (tween.Within is null && !tween.IsOver) tween.Advance(tween.IsInGameTime ? Time.Delta : Time.DeltaOf(tween.Place));
        }
        all.RemoveAll(static tween => tween.IsOver || tween.Within is not null);
    }

    static void KillAll(Predicate<Tween> which, bool complete)
    {
        var all = running.Value;
        for (int i = 0, count = all.Count; i < count; i++)
            if (all[i].Within is null && which(all[i])) all[i].Kill(complete);
    }
}
