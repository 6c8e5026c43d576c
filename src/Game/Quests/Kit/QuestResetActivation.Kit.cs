/*
 * Clears the dinosaurs of the assigned sneak section, if there is one.
 */
namespace PexloGames;

public partial class QuestResetActivation
{
    public SneakSection? sneakSectionToReset;

    partial void DismissSneakers() => sneakSectionToReset.Alive()?.DestroyDinosForSection();
}
