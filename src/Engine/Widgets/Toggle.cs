namespace Engine;

/// <summary>A switch that a click turns. Of those with the same group only one is on.</summary>
[Unfinished("shows nothing")]
public sealed class Toggle : Component, IPointerListener
{
    public bool on;

    /// <summary>0 is none.</summary>
    public int group;

    /// <summary>A click on the one that is on may turn it off, so that none of the group is.</summary>
    public bool canBeNone;

    /// <summary>Active while it is on.</summary>
    public SceneObject? mark;

    public Calls? onChange;

    Handlers? changed;

    /// <summary>Hears every change, from the player or from code. Ask <see cref="Value"/>: in a group the one that goes off tells too.</summary>
    public Handlers Changed
    {
        get
        {
            if (changed is not null) return changed;

            changed = new Handlers();
            foreach (var call in onChange?.list ?? []) changed.Add(call.Run);
            return changed;
        }
    }

    public bool Value
    {
        get => on;
        set => Set(value);
    }

    /// <summary>The one of the group that is on.</summary>
    public static Toggle? OnInGroup(int group)
    {
        foreach (var toggle in Objects.All<Toggle>())
            if (toggle.group == group && toggle.on) return toggle;
        return null;
    }

    public void Set(bool toOn, bool tells = true)
    {
        if (on == toOn) return;
        on = toOn;
        if (tells) Changed.Run();
    }
}
