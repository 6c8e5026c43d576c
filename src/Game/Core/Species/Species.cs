/*
 * Groups kinds for habitats, texts and random picks; an unset field means Ankylosaurus, which is
 * 0.
 */
namespace PexloGames;

public enum Species
{
    Ankylosaurus,
    Brontosaurus,
    Stegosaurus,
    Triceratops,
    Velociraptor,
    Tyrannosaurus,
    Spinosaurus,
    Pteranodon,
    Mosasaurus,
}
