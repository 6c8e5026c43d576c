/*
 * Sends a player's look to others and puts on the looks that arrive. Pack turns the current look
 * into bits, SetAllCosmetics sends them to one player or to all others, and ToggleCosmeticsRPC
 * reads them there in the same order. A copy that belongs to another player hides its renderers at
 * the start, until LetSee shows them after the look has arrived or the waiting time is over.
 */
namespace PexloGames;

/// <summary>The look of a player, which is sent to all others in 47 bits.</summary>
public sealed class NetCharacterAppearance : CharacterAppearance
{
    /// <summary>
    /// Four bits counted from -2 hold -2 to 13, so a hair, tank or weapon index above 13 does not
    /// fit.
    /// </summary>
    const int MIN_HAIR_TANK_WEAPON_INDEX = -2, HAIR_TANK_WEAPON_BIT_LENGTH = 4, MIN_MATERIAL_VALUE = 0, MATERIAL_BIT_LENGTH = 8;
    /// <summary>
    /// 3 flags, 3 indices of 4 bits and 4 materials of 8 bits make 47 bits, which fill six bytes
    /// but for one bit.
    /// </summary>
    const int messageLength = 6;
    const float mostSecondsUnseen = 3;

    /// <summary>That of the model. The look of another player comes without it.</summary>
    public Genders gender;

    NetView? netView;
    bool isKnown;

    /// <summary>What is hidden of another player until his look arrives. Before that he would stand there without colours.</summary>
    Renderer[] unseen = [];

    public void SendAppearanceData(NetPlayer newPlayer) => SetAllCosmetics(newPlayer);

    /// <summary>Always sends the look to all other players.</summary>
    public void SendAppearanceData(To netTargets) => SetAllCosmetics(null);

    [Remote(From.Owner, Rule.Free)]
    public void ToggleCosmeticsRPC(byte[] data)
    {
        // A message that is too short is dropped before anything has changed.
        if (data.Length < messageLength) return;

        var bits = CompressionExtentions.ToBoolList(data);
        int at = 0;
        ToggleLens(CompressionExtentions.DecodeBool(bits, ref at));
        ToggleEarPiece(CompressionExtentions.DecodeBool(bits, ref at));
        ToggleShoulderPad(CompressionExtentions.DecodeBool(bits, ref at));
        // Each read moves the position on, so the order must stay hair, tank, weapon as in Pack.
        int hair = ReadIndex(), tank = ReadIndex(), weapon = ReadIndex();
        // The bits can hold up to 13 even if there are fewer meshes; such an index is skipped and
        // the part stays as it is.
        if (hair < hairRenderers.Count) ToggleHair(hair);
        if (tank < tankMeshes.Count) ToggleTank(tank);
        if (weapon < weaponMeshes.Count) ToggleWeapon(weapon);
        // Pack writes shirt, skin, pants, hair, so the slot numbers must run in that order.
        for (int slot = SHIRT_MATERIAL_INDEX; slot <= HAIR_MATERIAL_INDEX; slot++)
        {
            byte id = (byte)CompressionExtentions.DecodeInt(bits, ref at, MATERIAL_BIT_LENGTH, MIN_MATERIAL_VALUE);
            if (CharacterMaterialDatabase.Instance.characterMaterialsByID.TryGetValue(id, out var material)) SetCharacterMaterial(material, slot);
        }
        LetSee();

        int ReadIndex() => CompressionExtentions.DecodeInt(bits, ref at, HAIR_TANK_WEAPON_BIT_LENGTH, MIN_HAIR_TANK_WEAPON_INDEX);
    }

    /// <summary>Packs the look for sending.</summary>
    internal byte[] Pack()
    {
        var look = currentCharacterAppearance;
        var materials = CharacterMaterialDatabase.Instance;
        List<bool> bits = [look.lensOn, look.earpieceOn, look.shoulderPadOn];
        foreach (int index in (ReadOnlySpan<int>)[look.hair.hairMeshIndex, look.tankIndex, look.weaponIndex])
            bits.Append(index, MIN_HAIR_TANK_WEAPON_INDEX, HAIR_TANK_WEAPON_BIT_LENGTH);
        Append(look.shirtMaterial, materials.GetDefaultShirt(look.gender));
        Append(look.skinMaterial, materials.GetDefaultSkin(look.gender));
        Append(look.pantsMaterial, materials.GetDefaultPants(look.gender));
        Append(look.hair.hairMaterial, materials.GetDefaultHair(look.gender));
        return CompressionExtentions.CreateByteArray(bits);

        void Append(Material? worn, Material? otherwise)
        {
            var numbers = materials.IDByCharacterMaterial;
            // A material without a number is sent as the default of the gender, and as 0 if that
            // has none either.
            if (worn is null || !numbers.TryGetValue(worn, out byte id)) id = otherwise is null ? (byte)0 : numbers.GetValueOrDefault(otherwise);
            bits.Append(id, MIN_MATERIAL_VALUE, MATERIAL_BIT_LENGTH);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        netView = Object.GetAbove<NetView>();
        currentCharacterAppearance.gender = gender;
    }

    protected override void OnStarted()
    {
        // The look may arrive before the start; hiding the player then would only make him vanish
        // again.
        if (isKnown || netView.Alive() is not { IsMine: false, OwnerNumber: not 0 }) return;

        // Only renderers that are on are remembered, so LetSee does not switch on parts that were
        // off before.
        unseen = [.. Object.GetAllBelow<Renderer>(alsoInactive: true).Where(static part => part.Enabled)];
        foreach (var part in unseen) part.Enabled = false;
        After(Wait.Seconds(mostSecondsUnseen), LetSee);
    }

    void LetSee()
    {
        // Runs again when the look arrives after the time is up, or the other way round; the list
        // is empty by then.
        isKnown = true;
        foreach (var part in unseen) part.Alive()?.Enabled = true;
        unseen = [];
    }

    void SetAllCosmetics(NetPlayer? targetPlayer)
    {
        if (netView.Alive() is not { } view) return;

        if (targetPlayer is null) view.Call(nameof(ToggleCosmeticsRPC), To.Others, Pack());
        else view.Call(nameof(ToggleCosmeticsRPC), targetPlayer, Pack());
    }
}
