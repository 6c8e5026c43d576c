/*
 * Picks the builder for a feature by its line's word, then lets that builder add its triangles to
 * the sculpture.
 */
namespace Modeller.Creatures;

/// <summary>Finds who builds a feature.</summary>
static class FeatureMaker
{
    public static void Add(Sculpture sculpture, Feature feature)
    {
        var line = feature.Line;
        switch (line.Word)
        {
            case "horn": Horns.Add(sculpture, line); break;
            case "spikes": Horns.AddRow(sculpture, line); break;
            case "studs": Horns.AddStuds(sculpture, line); break;
            case "teeth": Horns.AddTeeth(sculpture, line); break;
            case "fin": Fins.Add(sculpture, line); break;
            case "plates": Fins.AddPlates(sculpture, line); break;
            case "ridge": Fins.AddRidge(sculpture, line); break;
            // Eyes, dots and folds get the whole feature, not just its line; a fold, for one, also
            // needs the skin it lies on.
            case "eye": Eyes.Add(sculpture, feature); break;
            case "dot": Eyes.AddDot(sculpture, feature); break;
            case "patch": Face.AddPatch(sculpture, line); break;
            case "fold": Folds.Add(sculpture, feature); break;
            case "sail": Sail.Add(sculpture, line); break;
            case "frill": Frill.Add(sculpture, line); break;
            case "wing": Wing.Add(sculpture, line); break;
            case "cloth": Cloth.Add(sculpture, line); break;
            case "girth": Cloth.AddGirth(sculpture, line); break;
            // Paint makes no triangles here, but without this case it would fall through to the
            // exception.
            case "paint": break;
            // Throwing, with the creature's name, keeps a misspelt word from silently leaving a
            // feature out.
            default: throw new InvalidDataException($"{sculpture.Anatomy.Name}: nobody knows what {line.Word} is");
        }
    }
}
