namespace PexloGames;

/// <summary>
/// The fight of one fighter. It begins with his first blow or his first attacker, and ends with the last attacker, or some seconds after the last
/// blow if nobody is after him. Matches time the end themselves. A rider fights through his mount: ask <see cref="Rider.IsFighting"/>.
/// </summary>
public sealed class Fight
{
    const float secondsToCalm = 5, secondsToLetGo = 2.5f;

    readonly List<SceneObject> attackers = [];

    double foughtLast = double.NegativeInfinity;

    /// <summary>Raised repeatedly while it goes on. <see cref="Changed"/> is raised only at its beginning and end.</summary>
    public Signal GoesOn { get; } = new();
    public Signal<bool> Changed { get; } = new();

    public bool IsOn { get; private set; }
    public bool IsHeard => GoesOn.IsHeard;

    /// <summary>True during a fight and for a moment after it: whoever has just won goes on striking, and would skip what he is shown.</summary>
    public bool StillStrikes => Time.SinceStart < foughtLast + secondsToLetGo;

    public bool HasAttackers => attackers.Exists(static attacker => attacker.IsAlive);

    public void GoOn()
    {
        Switch(true);
        foughtLast = Time.SinceStart;
        GoesOn.Raise();
    }

    public void End() => Switch(false);

    public void Add(SceneObject attacker)
    {
        ForgetDestroyed();
        if (attackers.Count == 0) GoOn();
        if (!attackers.Contains(attacker)) attackers.Add(attacker);
    }

    public void Remove(SceneObject attacker)
    {
        ForgetDestroyed();
        attackers.Remove(attacker);
        if (attackers.Count == 0) End();
    }

    public void ForgetAttackers() => attackers.Clear();

    public SceneObject? NearestTo(Vector3 place)
    {
        SceneObject? nearest = null;
        float least = float.PositiveInfinity;
        foreach (var attacker in attackers)
        {
            if (attacker.Alive() is not { } one) continue;

            float distance = Vector3.DistanceSquared(one.Position, place);
            if (distance < least) (nearest, least) = (one, distance);
        }
        return nearest;
    }

    /// <summary>Has to be called every frame.</summary>
    public void Tick()
    {
        if (!IsOn || !NetworkRoomInfo.IsStoryRoom) return;

        if (HasAttackers) foughtLast = Time.SinceStart;
        else if (Time.SinceStart > foughtLast + secondsToCalm) End();
    }

    void Switch(bool on)
    {
        if (IsOn == on) return;

        IsOn = on;
        Changed.Raise(on);
    }

    void ForgetDestroyed() => attackers.RemoveAll(static attacker => !attacker.IsAlive);
}
