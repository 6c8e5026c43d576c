/*
 * Lets the public field yConstrained decide what StaysLevel answers.
 */
namespace PexloGames;

public partial class JoyDragDrop
{
    public bool yConstrained;

    partial bool StaysLevel => yConstrained;
}
