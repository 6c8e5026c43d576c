/*
 * Dresses a person's model and keeps a record of the look. OnCreated first finds the renderers; a
 * whole look then passes through Show, which calls the same setters that outside code uses for
 * single changes. Each setter changes the renderers, writes to the shared current data and raises
 * the event, so one whole look raises it many times. Meshes of a kind form a list of which one is
 * visible, and the data stores its index.
 */
namespace PexloGames;

/// <summary>Applies a look to the model of a person, and raises an event after every change.</summary>
public partial class CharacterAppearance : Component
{
    /// <summary>
    /// The first three are also slots in the material array of the body, so its order must match.
    /// </summary>
    public const int SHIRT_MATERIAL_INDEX = 0, SKIN_MATERIAL_INDEX = 1, PANTS_MATERIAL_INDEX = 2, HAIR_MATERIAL_INDEX = 3;

    /// <summary>Materials with this name keep their colour, such as ribbons in the hair.</summary>
    const string keptMaterial = "fixed";

    // Parts that content does not set are found by the names of their objects, such as Body, Hair 0 or Shoulder Pad.
    public SkinnedRenderer? characterBodyMesh;
    public List<Renderer> hairRenderers = [];
    public Renderer? lens, earpiece, shoulderPad;
    public List<Renderer> tankMeshes = [], weaponMeshes = [], secondaryWeaponMeshes = [];

    /// <summary>Raised with the current data itself, not with a copy.</summary>
    public Signal<CharacterAppearanceData> OnCharacterAppearanceChanged { get; } = new();

    /// <summary>
    /// May be the very object a caller passed in, in which case later changes here write into that
    /// object too.
    /// </summary>
    protected CharacterAppearanceData currentCharacterAppearance = new();

    /// <summary>Returns a copy. Setting it does not change the model and raises no event.</summary>
    public CharacterAppearanceData CurrentCharacterAppearanceData
    {
        get => new(currentCharacterAppearance);
        set => currentCharacterAppearance = value;
    }

    public void Initialize(CharacterAppearanceData characterAppearanceData) => ChangeCharacterAppearance(characterAppearanceData);

    /// <summary>Applies everything but the gender, which depends on the model.</summary>
    public virtual void ChangeCharacterAppearance(CharacterAppearanceSO characterAppearanceSO) => Show(new(characterAppearanceSO));

    /// <summary>Keeps the given object instead of a copy.</summary>
    public virtual void ChangeCharacterAppearance(CharacterAppearanceData characterAppearanceData)
    {
        SetGender(characterAppearanceData.gender);
        // Show still writes to the previous object, and its events carry that one. The given
        // object takes its place only afterwards, without a further event.
        Show(characterAppearanceData);
        currentCharacterAppearance = characterAppearanceData;
    }

    public virtual void SetCharacterMaterial(Material? material, int materialIndex)
    {
        var look = currentCharacterAppearance;
        // The body takes every index that its material array covers. With three body materials,
        // index 3 goes on to the hair; with four, the body itself takes it. The record below is
        // updated and the event raised in each of the branches.
        if (materialIndex < (characterBodyMesh.Alive()?.materials.Length ?? 0)) Dress(characterBodyMesh!, materialIndex, material);
        else if (materialIndex == HAIR_MATERIAL_INDEX) DyeHair(material, look.hair.hairMeshIndex);
        else Debug.LogError("INVALID material index!", this);

        switch (materialIndex)
        {
            case SHIRT_MATERIAL_INDEX: look.shirtMaterial = material; break;
            case SKIN_MATERIAL_INDEX: look.skinMaterial = material; break;
            case PANTS_MATERIAL_INDEX: look.pantsMaterial = material; break;
            case HAIR_MATERIAL_INDEX: look.hair.hairMaterial = material; break;
        }
        TellChange();
    }

    /// <summary>Only saves the gender. A change needs another model.</summary>
    public void SetGender(Genders gender)
    {
        currentCharacterAppearance.gender = gender;
        TellChange();
    }

    public virtual void ToggleHair(int hairTypeIndex)
    {
        var look = currentCharacterAppearance;
        ToggleMesh(hairRenderers, hairTypeIndex);
        look.hair.hairMeshIndex = hairTypeIndex;
        // Dyeing reaches only one hair mesh at a time, so the newly shown one needs the saved
        // material applied again.
        if (look.hair.hairMaterial is { } material) DyeHair(material, hairTypeIndex);
        TellChange();
    }

    /// <summary>Shows the hair with this mesh, or none for null.</summary>
    public void ToggleHair(Mesh? hairMesh)
    {
        if (hairMesh is null)
        {
            // No mesh has index -1, so ToggleMesh hides them all.
            ToggleHair(-1);
            return;
        }
        // A mesh that no renderer uses leaves the hair as it is. If several use it, the last one
        // stays visible.
        for (int i = 0; i < hairRenderers.Count; i++)
            if (MeshOf(hairRenderers[i]) == hairMesh) ToggleHair(i);
    }

    /// <summary>Saves the state but never shows the lens, which would cover the eyes.</summary>
    public virtual void ToggleLens(bool on)
    {
        // Without the part the method stops after a warning: the saved state stays and no event is
        // raised. The earpiece and the shoulder pad follow the same rule.
        if (!Has(lens, "Lens")) return;

        lens!.Object.ActiveSelf = false;
        currentCharacterAppearance.lensOn = on;
        TellChange();
    }

    public virtual void ToggleEarPiece(bool on)
    {
        if (!Has(earpiece, "Earpiece")) return;

        earpiece!.Object.ActiveSelf = on;
        currentCharacterAppearance.earpieceOn = on;
        TellChange();
    }

    public virtual void ToggleShoulderPad(bool on)
    {
        if (!Has(shoulderPad, "shoulderpad")) return;

        shoulderPad!.Object.ActiveSelf = on;
        currentCharacterAppearance.shoulderPadOn = on;
        TellChange();
    }

    public virtual void ToggleWeapon(int weaponIndex)
    {
        // One index serves both lists, so a main weapon and its second weapon must have the same
        // position.
        ToggleMesh(weaponMeshes, weaponIndex);
        ToggleMesh(secondaryWeaponMeshes, weaponIndex);
        currentCharacterAppearance.weaponIndex = weaponIndex;
        TellChange();
    }

    public virtual void ToggleTank(int tankIndex)
    {
        ToggleMesh(tankMeshes, tankIndex);
        currentCharacterAppearance.tankIndex = tankIndex;
        TellChange();
    }

    protected override void OnCreated()
    {
        // A renderer set by content takes precedence; the search by name only fills gaps.
        characterBodyMesh = characterBodyMesh.Alive() ?? Object.FindChildRecursive("Body")?.Get<SkinnedRenderer>();
        lens = lens.Alive() ?? Part("Lens");
        earpiece = earpiece.Alive() ?? Part("Earpiece");
        shoulderPad = shoulderPad.Alive() ?? Part("Shoulder Pad");
        FindParts(hairRenderers, "Hair");
        FindParts(tankMeshes, "Tank");
        FindParts(weaponMeshes, "Weapon");
        FindParts(secondaryWeaponMeshes, "Second Weapon");
    }

    void Show(CharacterAppearanceData look)
    {
        // Records the hair material first, so that ToggleHair below can apply it to the mesh it
        // shows.
        SetCharacterMaterial(look.hair.hairMaterial, HAIR_MATERIAL_INDEX);
        SetCharacterMaterial(look.skinMaterial, SKIN_MATERIAL_INDEX);
        SetCharacterMaterial(look.shirtMaterial, SHIRT_MATERIAL_INDEX);
        SetCharacterMaterial(look.pantsMaterial, PANTS_MATERIAL_INDEX);
        ToggleLens(look.lensOn);
        ToggleEarPiece(look.earpieceOn);
        ToggleHair(look.hair.hairMeshIndex);
        ToggleShoulderPad(look.shoulderPadOn);
        ToggleTank(look.tankIndex);
        ToggleWeapon(look.weaponIndex);
    }

    /// <summary>
    /// Shows one mesh and hides the rest. With three meshes, index 1 shows the second, -1 hides
    /// all, and 3 only logs a warning and leaves the visible one.
    /// </summary>
    void ToggleMesh(List<Renderer> meshes, int meshIndex)
    {
        if (meshIndex >= meshes.Count)
        {
            Debug.LogWarning($"There is no mesh at index {meshIndex}", this);
            return;
        }
        for (int i = 0; i < meshes.Count; i++) meshes[i].Object.ActiveSelf = i == meshIndex;
    }

    void DyeHair(Material? material, int hairMeshIndex)
    {
        if (hairMeshIndex < 0 || hairMeshIndex >= hairRenderers.Count) return;

        var hair = hairRenderers[hairMeshIndex];
        var parts = MeshOf(hair)?.Parts ?? [];
        // Part i uses material slot i, and parts with the kept name are passed over. A mesh
        // without part data is dyed in slot 0 only.
        for (int i = 0; i < Math.Max(1, parts.Length); i++)
            if (parts.Length == 0 || parts[i].Material != keptMaterial) Dress(hair, i, material);
    }

    /// <summary>A material of null keeps the current one.</summary>
    static void Dress(Renderer renderer, int slot, Material? material)
    {
        if (material is null) return;

        // Writes to a new array, so whoever else holds the old one sees no change. An empty array
        // becomes one entry, where only slot 0 exists.
        renderer.materials = renderer.materials.Length == 0 ? [material] : [.. renderer.materials];
        renderer.materials[slot] = material;
    }

    bool Has(Renderer? part, string name)
    {
        if (part.Alive() is not null) return true;

        Debug.LogWarning($"Unable to find {name} on {Object.Name}", Object);
        return false;
    }

    /// <summary>
    /// Skinned renderers carry their mesh themselves; for others it comes from the holder on the
    /// same object, or is null without one.
    /// </summary>
    static Mesh? MeshOf(Renderer renderer) => renderer is SkinnedRenderer skinned ? skinned.mesh : renderer.Object.Get<MeshHolder>()?.mesh;

    Renderer? Part(string name) => Object.FindChildRecursive(name)?.Get<Renderer>();

    /// <summary>
    /// Counts up from 0 and stops at the first gap: with Hair 0, Hair 1 and Hair 3, only two are
    /// found. The number in the name thus equals the list index. A list that content has filled is
    /// left alone.
    /// </summary>
    void FindParts(List<Renderer> parts, string name)
    {
        if (parts.Count > 0) return;
        while (Part($"{name} {parts.Count}") is { } next) parts.Add(next);
    }

    void TellChange() => OnCharacterAppearanceChanged.Raise(currentCharacterAppearance);
}
