namespace Engine;

/// <summary>A line that the player writes.</summary>
[Unfinished("cannot be typed into")]
public sealed class TextInput : Component, IPointerListener
{
    public string value = "";

    /// <summary>Shown while there is nothing.</summary>
    public string hint = "";
    public Label label = null!;

    /// <summary>0 is any number of letters.</summary>
    public int maxLength;

    public Calls? onChange, onSubmit;

    Handlers? changed, submitted;

    public Handlers Changed => changed ??= From(onChange);
    public Handlers Submitted => submitted ??= From(onSubmit);

    public string Value
    {
        get => value;
        set
        {
            if (value == this.value) return;
            this.value = value;
            Changed.Run();
        }
    }

    /// <summary>What stands in the label: the value or the hint.</summary>
    public string ShownText => value == "" ? hint : value;

    public bool IsSelected
    {
        get => Pointer.Selected == Object;
        set => Pointer.Selected = value ? Object : IsSelected ? null : Pointer.Selected;
    }

    public void Submit() => Submitted.Run();

    static Handlers From(Calls? calls)
    {
        var handlers = new Handlers();
        foreach (var call in calls?.list ?? []) handlers.Add(call.Run);
        return handlers;
    }
}
