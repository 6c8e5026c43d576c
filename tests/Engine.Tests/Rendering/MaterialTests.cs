/*
 * Checks which renderers share a material and which have their own. Writing through `Material`
 * gives a renderer a copy, found in `OwnMaterials`, and leaves the material of the others as it
 * was. A `PropertyBlock` carries single values to and from one renderer.
 */
namespace PexloGames.Tests;

public class MaterialTests
{
    static readonly Colour stunned = new(0.2f, 0.3f, 1);

    [Fact]
    public void Writing_to_a_renderers_own_material_changes_nobody_else()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var shared = new Material("Model");
            var (one, other) = (Objects.Create<MeshRenderer>(), Objects.Create<MeshRenderer>());
            one.materials = other.materials = [shared];

            one.Material.Colour = stunned;
            one.Material.SetKeyword("DITHERING_ON", true);

            Assert.Equal(Colour.White, shared.Colour);
            Assert.Same(shared, other.SharedMaterial);
            Assert.False(shared.HasKeyword("DITHERING_ON"));
            Assert.Same(one.Material, one.OwnMaterials[0]);
        });
    }

    [Fact]
    public void Dust_stays_round_when_something_writes_to_its_material()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var dust = Objects.Create<ParticleSystem>().Object.Get<ParticleRenderer>()!;
            dust.Material.SetKeyword("DITHERING_ON", true);

            Assert.Same(Texture.SoftDot, dust.SharedMaterial!.MainTexture);
        });
    }

    [Fact]
    public void A_copied_animal_looks_like_its_original_and_then_goes_its_own_way()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var original = Objects.Create<MeshRenderer>();
            original.Material.Colour = stunned;
            // The copy must take over the colour of this moment. The change to white after it
            // shows that the two do not share a material.
            var copy = Objects.Copy(original);
            original.Material.Colour = Colour.White;

            Assert.Equal(stunned, copy.Material.Colour);
        });
    }

    [Fact]
    public void The_own_values_of_a_renderer_can_be_read_changed_and_taken_away()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var renderer = Objects.Create<MeshRenderer>();
            var block = new PropertyBlock();
            block.Set("_Clip", 1);
            renderer.SetBlock(block);
            // Clearing the block after handing it over shows that the renderer keeps the values
            // itself: reading them back gives 1 again.
            block.Clear();
            renderer.ReadBlock(block);
            Assert.Equal(1, block.Float("_Clip"));

            renderer.SetBlock(null);
            // Reading from a renderer without values must empty the block, or the 1 from before
            // would remain in it.
            renderer.ReadBlock(block);
            Assert.Equal(0, block.Float("_Clip"));
        });
    }
}
