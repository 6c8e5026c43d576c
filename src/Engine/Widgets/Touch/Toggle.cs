using System.Numerics;

namespace Engine;

/// <summary>A switch that a click turns. Of those with the same group only one is on.</summary>
[Order(Created = -50)]
public sealed class Toggle : Component, IPointerListener
{
    const float slideSeconds = 0.12f;

    public bool on;

    /// <summary>0 is none.</summary>
    public int group;

    /// <summary>A click on the one that is on turns it off, so that none of the group is.</summary>
    public bool canBeNone;

    /// <summary>Active while it is on.</summary>
    public SceneObject? mark;

    /// <summary>Lies on the right while it is on.</summary>
    public SceneObject? knob;
    public Calls? onChange;

    Handlers? changed;

    /// <summary>Hears every change, from the player or from code. In a group the one that goes off tells too.</summary>
    public Handlers Changed => changed ??= Handlers.From(onChange);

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

        var before = toOn && group != 0 ? OnInGroup(group) : null;
        on = toOn;
        Show(slideSeconds);
        before.Alive()?.Set(false, tells);
        if (tells) Changed.Run();
    }

    void IPointerListener.OnClick()
    {
        if (Enabled && (group == 0 || !on || canBeNone)) Set(!on);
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
        else moving.Object.MoveLocalTo(new(place, moving.Object.LocalPosition.Z), seconds).As(moving.Id).InRealTime();
    }
}
