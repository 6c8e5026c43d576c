namespace Engine;

/// <summary>What the machine can do. Tests and hosts may say otherwise than the system does.</summary>
public static class Machine
{
    static readonly PerGame<MachineFacts> facts = new(MachineFacts.OfThisSystem, lasting: true);

    public static MachineFacts Facts
    {
        get => facts.Value;
        set => facts.Value = value;
    }
}

/// <summary>The shader level is 50 for a graphics card of today and 30 where the processor draws.</summary>
public sealed record MachineFacts(int MemoryMegabytes, int Processors, int ShaderLevel)
{
    public static MachineFacts OfThisSystem() =>
        new((int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20), Environment.ProcessorCount, 50);
}
