using System.Numerics;

namespace Engine;

/// <summary>A switch. Within a group only one can be on.</summary>
[Order(Created = -50)]
public sealed class Toggle : Component, IPointerListener
{
    const float slideSeconds = 0.12f;

    public bool on;

    /// <summary>0 belongs to no group.</summary>
    public int group;

    /// <summary>Active while the switch is on.</summary>
    public SceneObject? mark;

    /// <summary>Moved to the right while the switch is on.</summary>
    public SceneObject? knob;
    public Calls? onChange;

    Handlers? changed;

    /// <summary>Called for every change, by the player or by code, including switches that the group turns off.</summary>
    public Handlers Changed => changed ??= Handlers.From(onChange);

    public bool Value
    {
        get => on;
        set => Set(value);
    }

    /// <summary>The switch of this group that is on.</summary>
    public static Toggle? OnInGroup(int group)
    {
        foreach (var toggle in Objects.All<Toggle>())
            if (toggle.group == group && toggle.on) return toggle;
        return null;
    }

    public void Set(bool toOn, bool tells = true)
    {
        if (on == toOn) return;

        var before = toOn && group != 0 ? OnInGroup(group) : null;
        on = toOn;
        Show(slideSeconds);
        before.Alive()?.Set(false, tells);
        if (tells) Changed.Run();
    }

    void IPointerListener.OnClick()
    {
        if (Enabled && (group == 0 || !on)) Set(!on);
    }

    protected internal override void OnCreated()
    {
        if (Object.Get<WidgetCollider>() is null) Object.Add<WidgetCollider>();
        Show(0);
    }

    void Show(float seconds)
    {
        if (mark.Alive() is { } shown) shown.ActiveSelf = on;
        if (knob.Alive()?.Get<Widget>() is not { } moving || Object.Get<Widget>() is not { } widget) return;

        var size = widget.Size;
        var place = new Vector2((size.X - size.Y) / 2 * (on ? 1 : -1), 0);
        Tweens.Kill(moving.Id);
        if (seconds == 0) moving.PutAt(place);
        else moving.Object.MoveLocalTo(new(place, moving.Object.LocalPosition.Z), seconds).As(moving.Id);
    }
}
