/*
 * Holds the rider whom a player wheel is about, and shows no buttons in PvP rooms.
 */
namespace PexloGames;

/// <summary>The actions for another player.</summary>
public sealed class UIContextWheelPlayerSerializable : CharacterWheel
{
    public Rider? attachedRider { get => field.Alive(); set; }

    public override void ShowChildren()
    {
        if (!NetworkRoomInfo.IsPvPRoom) base.ShowChildren();
    }

    [ByName] public void ChallengePlayer() => Debug.Log("### Challenge player called");
}
