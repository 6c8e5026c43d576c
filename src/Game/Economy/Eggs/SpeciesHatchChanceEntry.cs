using System.Globalization;

namespace PexloGames;

/// <summary>How likely a species hatches from an egg, and how old it then is. Its kinds take turns.</summary>
public sealed class SpeciesHatchChanceEntry : Component
{
    static readonly Colour impossible = new(0.5f, 0.5f, 0.5f);

    public Sprite speciesSprite = null!;
    public Label speciesChanceLabel = null!, nameLabel = null!;

    /// <summary>One for each evolution, the first one first.</summary>
    public Label[] evoChanceLabels = [];
    public Sprite[] dinoEvoSprites = [];
    public float durationForCyclingSprites = 4;

    DinoSpeciesHatchData? speciesHatchData;
    Colour possible;
    int currentDinoIndex;
    float timeSinceLastCycle;

    public void Initialise(DinoSpeciesHatchData speciesHatchData)
    {
        this.speciesHatchData = speciesHatchData;
        possible = speciesChanceLabel.Colour;
        speciesSprite.sprite = speciesHatchData.spriteName;
        speciesChanceLabel.text = Percent(speciesHatchData.chance);
        SetEvoSpritesAndChances(speciesHatchData.dinoCharacters[currentDinoIndex = 0]);
    }

    protected override void OnEnabled() => timeSinceLastCycle = 0;

    /// <summary>Turns by real time: it goes on while the game is paused.</summary>
    protected override void Tick()
    {
        if (speciesHatchData is not { dinoCharacters: { Count: > 1 } kinds }) return;

        timeSinceLastCycle += Time.RealDelta;
        if (timeSinceLastCycle < durationForCyclingSprites) return;

        timeSinceLastCycle = 0;
        currentDinoIndex = EaseMath.Wrapped(currentDinoIndex, 0, kinds.Count);
        SetEvoSpritesAndChances(kinds[currentDinoIndex]);
    }

    void SetEvoSpritesAndChances(CharacterData dino)
    {
        var egg = speciesHatchData!.egg;
        nameLabel.text = Terms.Say(dino.Name);
        for (int i = 0; i < evoChanceLabels.Length; i++)
        {
            int evolution = i + 1;
            float chance = egg.spawnsEvo3Only ? evolution > 2 ? 1 : 0 : egg.dinoToEvoLevelProbabilities.GetValueOrDefault(dino)?.GetValueOrDefault(evolution) ?? 0;
            evoChanceLabels[i].text = Percent(chance);
            dinoEvoSprites[i].sprite = dino.GetPortraitSprite(evolution);
            (evoChanceLabels[i].Colour, dinoEvoSprites[i].Colour) = chance > 0 ? (possible, Colour.White) : (impossible, impossible);
        }
    }

    /// <summary>Sums of shares such as 0.1 are not exact; nobody wants to read that.</summary>
    static string Percent(float share) => MathF.Round(share * 100, 2).ToString(CultureInfo.InvariantCulture) + "%";
}
