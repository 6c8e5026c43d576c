namespace PexloGames;

/// <summary>Shows a dinosaur's health, damage and speed as rows of lights. The weakest kind has one light, the strongest has all.</summary>
public sealed class AttributePipsUI : Component
{
    public Sprite[] healthPips = [], damagePips = [], speedPips = [];

    /// <summary>What the weakest and the strongest kind have.</summary>
    public float minHP = 2220, maxHP = 3000, minDmg = 130, maxDmg = 150, minSpeed = 10, maxSpeed = 14;
    public Colour activePipColor = Colour.White, inactivePipColor = new(0.5f, 0.5f, 0.5f);

    public void Setup(float battleEntityMaxHP, float battleEntityMaxDamage, float movementSpeed)
    {
        SetPips(healthPips, battleEntityMaxHP, minHP, maxHP);
        SetPips(damagePips, battleEntityMaxDamage, minDmg, maxDmg);
        SetPips(speedPips, movementSpeed, minSpeed, maxSpeed);
    }

    /// <summary>The range is divided into one step less than there are lights, so that the last one is lit a step before the maximum.</summary>
    public void SetPips(IReadOnlyList<Sprite> pips, float statTotal, float statMin, float statMax)
    {
        int active = 1, steps = pips.Count - 1;
        if (statTotal > statMin && steps > 0)
        {
            float span = statMax - statMin;
            active += (int)MathF.Round((statTotal - statMin) / (span - span / pips.Count) * steps);
        }
        for (int i = 0; i < pips.Count; i++) pips[i].color = i < active ? activePipColor : inactivePipColor;
    }
}
