/*
 * Turns lenses on if choice and Heads allow, never off.
 */
namespace PexloGames;

public partial class NPCSpawner
{
    partial void ChooseLens(CharacterAppearanceData look, CharacterAppearanceRandomData choice) => look.lensOn |= choice.randomizeLens && Heads;
}
