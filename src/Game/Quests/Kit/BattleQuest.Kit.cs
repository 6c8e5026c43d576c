namespace PexloGames;

public partial class BattleQuest
{
    /// <summary>An object with a <see cref="DinoMobDisabler"/>, which removes herds that would disturb the fight.</summary>
    public SceneTransformExposedRef dinoMobDisablerTransform = new();
}
