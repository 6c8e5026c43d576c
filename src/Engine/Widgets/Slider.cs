namespace Engine;

/// <summary>Shows a value from 0 to 1, and lets the player set it if it can be touched.</summary>
[Unfinished("cannot be dragged")]
public sealed class Slider : Component, IPointerListener
{
    public float value = 1;

    /// <summary>What grows with the value.</summary>
    public Sprite? fill;

    /// <summary>What moves along with it.</summary>
    public Widget? knob;
    public bool isVertical;

    /// <summary>How many values it can take; 0 is any.</summary>
    public int steps;

    public Calls? onChange;

    Handlers? changed;

    /// <summary>Hears every change, from the player or from code.</summary>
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

    public float Value
    {
        get => value;
        set
        {
            float limited = Math.Clamp(steps > 1 ? MathF.Round(value * (steps - 1)) / (steps - 1) : value, 0, 1);
            if (limited == this.value) return;
            this.value = limited;
            Changed.Run();
        }
    }
}
