/*
 * Opens the controller and the appearance to other classes; the controller must be assigned before
 * use.
 */
namespace PexloGames;

public partial class PlayerManager
{
    public CharacterController characterController = null!;

    public NetCharacterAppearance Appearance => appearance;
}
