/*
 * Connects the local player's look with the saved preferences and the network. Initialize has to
 * be called with his appearance first: it loads the saved look or takes the default, saves later
 * changes and sends the look. Until then the handlers for joining a room and for new players only
 * log that nothing can be sent.
 */
namespace PexloGames;

/// <summary>Loads and saves the local player's look, and sends it to players who join.</summary>
public sealed class NetCharacterAppearanceManager : PexloNetBehaviour
{
    public const string APPEARANCE_KEY = "PlayerAppearanceKey";

    public CharacterAppearanceSO defaultCharacterAppearance = null!;

    NetCharacterAppearance? localNetCharacterAppearance;

    public void Initialize(NetCharacterAppearance netCharacterAppearance)
    {
        localNetCharacterAppearance = netCharacterAppearance;
        // The default is copied into a new object, so changing the player's look does not change
        // the fields of the asset.
        netCharacterAppearance.Initialize(LoadCharacterAppearance() ?? new(defaultCharacterAppearance));
        // Subscribed after the look is set, so an event raised while setting it does not cause a
        // save.
        Hear(netCharacterAppearance.OnCharacterAppearanceChanged, SaveLocalCharacterAppearance);
        netCharacterAppearance.SendAppearanceData(To.Others); // players who were in the room before have only seen the default look
    }

    public bool IsLocalCharacterAppearanceInitialized() => localNetCharacterAppearance.Alive() is not null;

    public static void SaveLocalCharacterAppearance(CharacterAppearanceData characterAppearanceData) =>
        Preferences.Plain.SetText(APPEARANCE_KEY, CharacterAppearanceDataSerializer.Serialize(characterAppearanceData));

    /// <summary>Null if no valid look is saved.</summary>
    public static CharacterAppearanceData? LoadCharacterAppearance()
    {
        string text = Preferences.Plain.GetText(APPEARANCE_KEY);
        if (text == "") Debug.Log("Appearance Data was missing!");
        else if (CharacterAppearanceDataSerializer.Deserialize(text) is { } look) return look;
        else Debug.LogError("The player's look cannot be read, the usual one takes its place");
        return null;
    }

    protected override void OnJoinedRoom()
    {
        // If the appearance is not there yet, Initialize sends the look later, so either order
        // works.
        if (IsReady()) localNetCharacterAppearance!.SendAppearanceData(To.Others);
    }

    protected override void OnNetPlayerConnected(NetPlayer player)
    {
        // The look goes only to the new player, once he is ready. The appearance may be gone by
        // then, so it is checked again.
        if (IsReady()) NetInstantiateManager.instance?.WhenReady(player, this, ready => localNetCharacterAppearance.Alive()?.SendAppearanceData(ready));
    }

    bool IsReady()
    {
        if (IsLocalCharacterAppearanceInitialized()) return true;

        Debug.Log("Could not send appearance data from the local character because the netCharacterAppearance hasn't been initialized yet!");
        return false;
    }
}
