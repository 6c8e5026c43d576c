namespace PexloGames;

public static partial class Game
{
    // The list of areas says at which rank and quest each one opens.
    public static int SNOW_PVP_UNLOCK_RANK => Snow.opensInMatches.X;
    public static int SNOW_PVP_UNLOCK_QUEST_INDEX => Snow.opensInMatches.Y;
    public static int SNOW_STORY_UNLOCK_RANK => Snow.opensInStory.X;
    public static int SNOW_STORY_UNLOCK_QUEST_INDEX => Snow.opensInStory.Y;

    static AreaData Snow => AreaProgressionData.Instance[AreaKey.Snow];
}
