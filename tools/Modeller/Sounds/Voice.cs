namespace Modeller.Sounds;

/// <summary>The calls of one species. The calls are the same for all species, but their sound depends on the throat.</summary>
sealed class Voice(Words species, Words call, Dice dice)
{
    const int rate = 44100;

    /// <summary>An animal of some size (1 is grown) says one or more syllables.</summary>
    public double[] Render(double size)
    {
        int count = (int)Number("n", 1);
        double pause = Number("gap", 0.08), step = Number("step", 0);
        var samples = new List<double>();
        for (int i = 0; i < count; i++)
        {
            if (i > 0) samples.AddRange(new double[(int)(pause * dice.Next(0.8, 1.2) * rate)]);
            double hertz = species.Number("f0", 100) / size * SteadyMath.Semitones(step * i) * (1 + 0.02 * dice.Either());
            double seconds = Number("s", 1) * SteadyMath.Power(size, 0.35) * (1 - 0.12 * i * dice.Next());
            samples.AddRange(Syllable(size, hertz).Render((int)(seconds * rate)));
        }
        return [.. samples];
    }

    Throat Syllable(double size, double hertz) => new(species.Number("tract", 60) * size, new Dice(species.Name).Next(), rate, dice)
    {
        Hertz = hertz,
        Pitch = Curve("f"), Jaw = Curve("jaw"), Force = Curve("force"), Roughness = Curve("rough"),
        SpeciesRoughness = species.Number("rough", 0.5),
        GrowlsPerSecond = species.Number("growl", 25),
        Purr = Number("purr", 0),
        Breath = Number("breath", 1) * species.Number("breath", 0.3),
        Sac = Number("sac", 0.15),
        SecondVoice = species.Number("twin", 0),
        Attack = Number("a", 0.04),
        Vibrato = Number("vib", 0),
    };

    /// <summary>The call's own value, unless the species has one for it, as in roar.s=3.</summary>
    string Text(string key, string usual) => species.Text($"{call.Name}.{key}", call.Text(key, usual));

    Curve Curve(string key) => Words.ReadCurve(Text(key, "1"), dice);

    double Number(string key, double usual) => Text(key, "") is { Length: > 0 } text ? Words.Read(text, dice) : usual;
}
