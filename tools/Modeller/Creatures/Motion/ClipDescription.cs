namespace Modeller.Creatures;

/// <summary>A sine on one axis of a control. Each joint of a neck or tail follows by the lag; it may last for a part of the clip.</summary>
sealed record Wave(Control Control, int Axis, float Size, float Cycles, float Phase, float Lag, float From, float To)
{
    public float At(float time, int joint)
    {
        float strength = From < 0 ? 1 : Curves.Soft(MathF.Min(Math.Clamp((time - From) / .08f, 0, 1), Math.Clamp((To - time) / .08f, 0, 1)));
        return Size * strength * MathF.Sin(MathF.Tau * (Cycles * time + Phase - joint * Lag));
    }
}

/// <summary>What happens at a moment of a clip: a method of the game is called by its name.</summary>
sealed record ClipEvent(float Time, string Name, int? Value = null);

/// <summary>A clip as it is written: keys, waves, steps and events. Times run from 0 to 1.</summary>
sealed record ClipDescription(string Name, string[] For, float Seconds, bool Loop, bool Hold)
{
    public List<(float Time, Control Control, Vector3 Value)> Keys { get; } = [];
    public List<Wave> Waves { get; } = [];
    public List<ClipEvent> Events { get; } = [];
    /// <summary>Numbers that the game reads while the clip plays.</summary>
    public Dictionary<string, List<(float Time, float Value)>> Curves { get; } = [];
    public Gait? Gait { get; set; }
    /// <summary>The clips whose first pose this one begins and ends in, so that nothing jumps.</summary>
    public string? From { get; set; }
    public string? To { get; set; }
    /// <summary>The other side's clip that is made from this one.</summary>
    public string? Mirror { get; set; }

    public string NameFor(Rig rig) => Name.Replace("*", rig.Species);

    /// <summary>A rider's model then has its origin at the hip, where the saddle holds it.</summary>
    public bool Seated { get; set; }

    /// <summary>The most special description wins: one for the species, then for its kind, then for all animals.</summary>
    public int Fits(Rig rig) =>
        For.Contains(rig.Species) ? 3 : For.Contains(rig.Kind) ? 2 : For.Contains("all") && rig.Kind is not ("human" or "crawl") ? 1 : 0;
}
