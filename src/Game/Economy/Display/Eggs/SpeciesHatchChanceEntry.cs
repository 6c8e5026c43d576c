namespace PexloGames;

/// <summary>A row with a species' chance to hatch and the chances of its evolutions. If the species has several kinds, their pictures take turns.</summary>
public sealed class SpeciesHatchChanceEntry : Component
{
    static readonly Colour impossible = new(0.5f, 0.5f, 0.5f);

    public Sprite speciesSprite = null!;
    public Label speciesChanceLabel = null!, nameLabel = null!;

    /// <summary>One label for each evolution, from the first one.</summary>
    public Label[] evoChanceLabels = [];
    public Sprite[] dinoEvoSprites = [];
    public float durationForCyclingSprites = 4;

    DinoSpeciesHatchData? speciesHatchData;
    IReadOnlyDictionary<(CharacterData Dino, int Evolution), float> chances = null!;
    Colour possible;
    int currentDinoIndex;
    float timeSinceLastCycle;

    public void Initialise(DinoSpeciesHatchData speciesHatchData)
    {
        this.speciesHatchData = speciesHatchData;
        chances = speciesHatchData.egg.ChancesNow(EggShopObject.HasHome);
        possible = speciesChanceLabel.Colour;
        speciesSprite.sprite = speciesHatchData.spriteName;
        speciesChanceLabel.text = Percent(speciesHatchData.dinoCharacters.Sum(ChanceOf));
        SetEvoSpritesAndChances(speciesHatchData.dinoCharacters[currentDinoIndex = 0]);
    }

    protected override void OnEnabled() => timeSinceLastCycle = 0;

    /// <summary>Uses real time, because the game may be paused.</summary>
    protected override void Tick()
    {
        if (speciesHatchData is not { dinoCharacters: { Count: > 1 } kinds }) return;

        timeSinceLastCycle += Delta;
        if (timeSinceLastCycle < durationForCyclingSprites) return;

        timeSinceLastCycle = 0;
        currentDinoIndex = EaseMath.Wrapped(currentDinoIndex, 0, kinds.Count);
        SetEvoSpritesAndChances(kinds[currentDinoIndex]);
    }

    void SetEvoSpritesAndChances(CharacterData dino)
    {
        float ofKind = ChanceOf(dino);
        nameLabel.text = Terms.Say(dino.Name);
        for (int i = 0; i < evoChanceLabels.Length; i++)
        {
            int evolution = i + 1;
            float chance = ofKind > 0 ? chances.GetValueOrDefault((dino, evolution)) / ofKind : 0;
            evoChanceLabels[i].text = Percent(chance);
            dinoEvoSprites[i].sprite = dino.GetPortraitSprite(evolution);
            (evoChanceLabels[i].Colour, dinoEvoSprites[i].Colour) = chance > 0 ? (possible, Colour.White) : (impossible, impossible);
        }
    }

    float ChanceOf(CharacterData dino) => chances.Where(one => one.Key.Dino == dino).Sum(static one => one.Value);

    /// <summary>Rounds to two digits, because sums such as 0.1 + 0.2 are not exact.</summary>
    static string Percent(float share) => Terms.Number(MathF.Round(share * 100, 2)) + "%";
}
