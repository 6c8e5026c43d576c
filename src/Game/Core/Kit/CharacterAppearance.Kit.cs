/*
 * Strips a model of its exchangeable parts, or makes this component work on the parts that another
 * component already refers to.
 */
namespace PexloGames;

public partial class CharacterAppearance
{
    /// <summary>Removes the hair and all accessories.</summary>
    public virtual void ToggleOffEverything()
    {
        // The index -1 selects no mesh of the group, so the present one goes without another
        // taking its place.
        ToggleMesh(hairRenderers, -1);
        ToggleMesh(tankMeshes, -1);
        ToggleMesh(weaponMeshes, -1);
        ToggleMesh(secondaryWeaponMeshes, -1);
        ToggleLens(false);
        ToggleEarPiece(false);
        ToggleShoulderPad(false);
    }

    /// <summary>Uses the same parts of the model as another component.</summary>
    public void CopyReferences(CharacterAppearance from)
    {
        // A part that is left out here would still point to this component's former model, so a
        // new field for a part must be added to these assignments.
        characterBodyMesh = from.characterBodyMesh;
        (hairRenderers, lens, earpiece, shoulderPad) = (from.hairRenderers, from.lens, from.earpiece, from.shoulderPad);
        (tankMeshes, weaponMeshes, secondaryWeaponMeshes) = (from.tankMeshes, from.weaponMeshes, from.secondaryWeaponMeshes);
    }
}
