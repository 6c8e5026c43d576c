/*
 * Makes the dinosaur reread its learnt abilities, or does nothing without a dinosaur.
 */
namespace PexloGames;

public partial class EntitySerializer
{
    public void DeSerialize() => playerDino?.LoadLearnt();
}
