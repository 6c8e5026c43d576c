/*
 * Keeps its values in an array indexed by Stat, with properties as a readable way in. Changes
 * through the properties, SetStat and SetStats end with OnChanged, so listeners already read the
 * new values; the constructors write directly and raise nothing.
 */
namespace PexloGames;

/// <summary>A character's total health and damage.</summary>
public sealed class Stats
{
    /// <summary>
    /// Needs one place for each member of Stat: a third member would have index 2, outside this
    /// array.
    /// </summary>
    readonly float[] values = new float[2];

    public Stats(float health, float baseDamage) => (values[(int)Stat.TotalHealth], values[(int)Stat.BaseDamage]) = (health, baseDamage);

    public Stats(Stats other) : this(other.TotalHealth, other.BaseDamage) { }

    public Signal OnChanged { get; } = new();

    public float TotalHealth
    {
        get => values[(int)Stat.TotalHealth];
        set => SetStat(Stat.TotalHealth, value);
    }

    public float BaseDamage
    {
        get => values[(int)Stat.BaseDamage];
        set => SetStat(Stat.BaseDamage, value);
    }

    public void SetStat(Stat stat, float value)
    {
        values[(int)stat] = value;
        OnChanged.Raise();
    }

    /// <summary>Copies both values and raises the event once.</summary>
    public void SetStats(Stats other)
    {
        other.values.CopyTo(values, 0);
        OnChanged.Raise();
    }
}
