namespace PexloGames;

public partial class GoToViewButton
{
    /// <summary>True if it does nothing in matches.</summary>
    public bool disableOnPVP;

    partial bool IsDisabled => disableOnPVP && !NetworkRoomInfo.IsStoryRoom;
}
