/*
 * Renders drum strokes from short text recipes. The recipes are parsed once, when the class is
 * first used, and Hit then renders every layer of the named drum anew and sums them into one
 * buffer. Has must be asked first where a name may belong to another instrument, because Hit
 * throws on a name that is not in the table.
 */
namespace Modeller.Sounds;

/// <summary>Drums and rattles, described like all other sounds.</summary>
static class Drums
{
    static readonly Dictionary<string, Words[]> drums = new Dictionary<string, string[]>
    {
        ["frame"] = ["ring set=skin f=110 d=0.5 drop=0.35 bright=0.8", "noise lo=250 hi=2200 d=0.05 gain=-16"],
        ["tap"] = ["ring set=skin f=230 d=0.16 drop=0.2", "noise lo=900 hi=5000 d=0.03 gain=-12"],
        ["taiko"] = ["ring set=skin f=73.4 d=1 drop=0.55 bright=0.7", "ring set=skin f=147 d=0.3 drop=0.4 gain=-7", "noise lo=120 hi=1400 d=0.09 gain=-13"],
        ["log"] = ["ring set=wood f=294 d=0.16 bright=0.5", "noise lo=500 hi=3000 d=0.015 gain=-16"],
        ["loglow"] = ["ring set=wood f=220 d=0.22 bright=0.5", "noise lo=400 hi=2500 d=0.015 gain=-16"],
        ["shaker"] = ["noise lo=4500 hi=9500 a=0.018 d=0.06"],
        ["seeds"] = ["grains c=900 f=3000..8000 ms=3 a=0.03 d=0.16"],
        ["clack"] = ["ring set=wood f=900 d=0.07 bright=0.7"],
        ["sleigh"] = ["ring set=glass f=4200..4700 d=0.16 bright=0.9", "grains c=260 f=4000..9000 ms=14 a=0.004 d=0.14 gain=-4"],
    }.ToDictionary(drum => drum.Key, drum => drum.Value.Select(line => new Words(line)).ToArray());

    public static bool Has(string name) => drums.ContainsKey(name);

    /// <summary>
    /// Strength 0.5 halves the other layers but leaves noise layers a quarter, as theirs is
    /// squared.
    /// </summary>
    public static double[] Hit(string name, double strength, Dice dice, int rate)
    {
        // Room for 1.25 seconds; the loop below cuts off whatever a layer has beyond that.
        var samples = new double[rate * 5 / 4];
        foreach (var words in drums[name])
        {
            // Every layer draws its own slight detuning, so repeated strokes differ.
            double[] layer = Layer.Render(words, dice, rate, pitch: 1 + 0.012 * dice.Either());

            // A soft hit is duller, not only quieter.
            double gain = SteadyMath.Decibels(words.Number("gain", 0)) * (words.Kind == "noise" ? strength * strength : strength);
            for (int i = 0; i < layer.Length && i < samples.Length; i++) samples[i] += layer[i] * gain;
        }
        return samples;
    }
}
