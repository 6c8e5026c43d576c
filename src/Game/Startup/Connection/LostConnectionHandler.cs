namespace PexloGames;

/// <summary>
/// After a broken connection, tries once to return to the same place in the same room. It comes before all other handlers; if it
/// fails, they take over.
/// </summary>
[Order(Created = -70)]
public sealed class LostConnectionHandler : PexloNetBehaviour
{
    const int MAX_REJOIN_ATTEMPTS = 1;

    bool rejoin;
    int rejoinAttempts;

    protected override void OnConnectionFailed(LostCause cause) => rejoin = cause is not (LostCause.UserLimit or LostCause.ServerLogic);

    protected override void OnDisconnected()
    {
        if (!rejoin || rejoinAttempts >= MAX_REJOIN_ATTEMPTS) return;

        rejoinAttempts++;
        Net.ReconnectAndRejoin();
    }

    protected override void OnJoinRoomFailed(short code, string reason) => OnDisconnected();

    protected override void OnJoinedRoom()
    {
        rejoin = false;
        rejoinAttempts = 0;
    }
}
