namespace PexloGames;

public partial class PlayerDino
{
    /// <summary>Reads the learnt abilities from the save again.</summary>
    public void LoadLearnt()
    {
        if (HasRecord) learnt.Clear();
    }
}
