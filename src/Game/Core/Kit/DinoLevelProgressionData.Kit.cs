/*
 * Holds the dinosaurs' maximum level, their experience curve, which starts empty, and the keys for
 * curve and food.
 */
namespace PexloGames;

public partial class DinoLevelProgressionData
{
    public int maxLevel = DifficultyCurves.MAX_DINO_LEVEL;
    public string DinoXpAndLevelCurveKey = "DinoXPandLevelCurve";
    public string BaseFoodPerDinoKilledKey = "Base food per dino killed";
    public List<int> DinoXPandLevelCurve = [];
}
