namespace Modeller.Sounds;

/// <summary>
/// Simulates vocal folds and the tube above them. The length of the tube determines the resonances, from which listeners judge the size of
/// an animal.
/// </summary>
sealed class Throat
{
    const double openShare = 0.62, soundCentimetresPerSecond = 34500, tubeLoss = 0.9985;
    const int tail = 12;

    readonly double centimetres, bulge;
    readonly int rate, sections;
    readonly Dice dice;
    readonly double[] rightwards, leftwards, nextRight, nextLeft, reflection, area;

    public double Hertz, SpeciesRoughness, GrowlsPerSecond, Purr, Breath, Sac, SecondVoice, Attack, Vibrato;
    public required Curve Pitch, Jaw, Force, Roughness;

    double phase, secondPhase, growlPhase, unevenness, cycleGain = 1, wander, drift, soft, softer, lips, deep;
    bool oddCycle;
    BandFilter breath, sac, sacSkin;

    /// <summary>The bulge, from 0 to 1, changes the shape of the tube and distinguishes species.</summary>
    public Throat(double centimetres, double bulge, int rate, Dice dice)
    {
        this.centimetres = centimetres;
        this.bulge = bulge;
        this.rate = rate;
        this.dice = dice;
        sections = Math.Max(8, (int)(centimetres * rate / soundCentimetresPerSecond));
        rightwards = new double[sections];
        leftwards = new double[sections];
        nextRight = new double[sections];
        nextLeft = new double[sections + 1];
        reflection = new double[sections];
        area = new double[sections];
        growlPhase = dice.Next();
        breath.Tune(Math.Min(3200, 1100 * 45 / centimetres + 700), 0.8, rate);
        sac.Tune(270 * Math.Sqrt(45 / centimetres), 1.3, rate);
        sacSkin.Tune(330 * Math.Sqrt(45 / centimetres), 1.3, rate);
    }

    public double[] Render(int length)
    {
        var samples = new double[length + rate / tail];
        for (int i = 0; i < samples.Length; i++)
        {
            double part = i / (double)length, seconds = i / (double)rate, open = Jaw.At(part);
            double force = i >= length ? 0 : Force.At(part) * Math.Min(1, seconds / Attack) * Math.Min(1, (length - i) / (0.03 * rate));
            double rough = Math.Min(1.2, Roughness.At(part) * SpeciesRoughness);
            if (i % 64 == 0)
            {
                Shape(open);
                drift += 0.05 * (dice.Bell() - drift);
            }
            samples[i] = Radiate(open, Blow(part, seconds, force, rough));
        }

        double top = samples.Select(Math.Abs).Max() + 1e-9;
        for (int i = 0; i < samples.Length; i++) samples[i] = SteadyMath.SoftClip(samples[i] / top * 1.6);
        Clip.Fade(samples, 0, rate / 50);
        return samples;
    }

    /// <summary>The shape of the tube: a narrow larynx, a wide throat, and a mouth that widens with the jaw.</summary>
    void Shape(double open)
    {
        for (int i = 0; i < sections; i++)
        {
            double place = i / (double)sections, mouth = Math.Clamp((place - 0.5) * 2, 0, 1);
            area[i] = place < 0.1 ? 0.45 : place < 0.5 ? 1.1 : double.Lerp(1.1, 0.04 + open * (0.5 + 2.6 * mouth), Math.Min(1, mouth * 3));
            area[i] *= 1 + 0.4 * SteadyMath.Sin(place * 2.3 + bulge) * (1 - mouth);
            if (i > 0) reflection[i] = (area[i - 1] - area[i]) / (area[i - 1] + area[i]);
        }
    }

    /// <summary>The sound of the folds: a pulse for each cycle, and breath in between.</summary>
    double Blow(double part, double seconds, double force, double rough)
    {
        double hertz = Hertz * Pitch.At(part) * (1 + 0.012 * drift
            + unevenness) * SteadyMath.Semitones(Vibrato * SteadyMath.Sin(seconds * 5.3) * Math.Min(1, seconds * 3));
        phase += hertz / rate;
        growlPhase += GrowlsPerSecond * (1 + 0.3 * drift) / rate;
        if (phase >= 1) NextCycle(rough);

        double pulse = Pulse(phase) * cycleGain;
        if (SecondVoice > 0)
        {
            secondPhase += hertz * 1.498 / rate;
            secondPhase -= Math.Floor(secondPhase);
            pulse += SecondVoice * Pulse(secondPhase) * cycleGain;
        }

        // Blown harder is brighter.
        double bright = Math.Min(0.95, 6.283 * (500 + 4200 * force * force) * Math.Sqrt(60 / centimetres) / rate);
        soft += bright * (pulse - soft);
        softer += Math.Min(0.95, bright * 2.2) * (soft - softer);
        breath.Pass(dice.Bell());
        double air = breath.Band * Breath * (phase < openShare ? 1 : 0.2) * 0.5;

        // Loose folds above the others flap slowly: the rattle of a growl.
        double flap = 0.5 + 0.5 * SteadyMath.Sin(growlPhase);
        return (softer + air) * force * (1 - Math.Min(0.95, 0.75 * rough + Purr) * (1 - flap * flap));
    }

    /// <summary>Irregular cycles sound rough. If every second one is weaker, the octave below is heard.</summary>
    void NextCycle(double rough)
    {
        phase -= 1;
        oddCycle = !oddCycle;
        wander += 0.25 * (dice.Bell() - wander);
        unevenness = rough * (0.018 * dice.Bell() + (oddCycle ? 0.02 : -0.02));
        cycleGain = Math.Max(0.1, 1 - (oddCycle ? 0.55 * rough : 0) + 0.22 * rough * wander);
    }

    static double Pulse(double phase)
    {
        double part = phase / openShare;
        return part < 1 ? 2 * part - 3 * part * part : 0;
    }

    /// <summary>Sends the sound through the tube, where each section reflects a part of it, and out of the mouth and skin.</summary>
    double Radiate(double open, double blown)
    {
        nextRight[0] = leftwards[0] * 0.8 + blown;
        lips += Math.Min(0.9, 6.283 * 1300 * Math.Sqrt(45 / centimetres) / rate) * (rightwards[^1] - lips);
        nextLeft[sections] = -0.86 * lips;
        for (int i = 1; i < sections; i++)
        {
            double thrownBack = reflection[i] * (rightwards[i - 1] + leftwards[i]);
            nextRight[i] = rightwards[i - 1] - thrownBack;
            nextLeft[i] = leftwards[i] + thrownBack;
        }
        for (int i = 0; i < sections; i++)
        {
            rightwards[i] = nextRight[i] * tubeLoss;
            leftwards[i] = nextLeft[i + 1] * tubeLoss;
        }

        // With the jaw shut only the sac under the throat is heard: a soft low hum.
        int sacPlace = sections * 3 / 10;
        sac.Pass(rightwards[sacPlace] + leftwards[sacPlace]);
        sacSkin.Pass(sac.Band);

        // A mouth is too small to let the lowest notes out.
        double mouth = rightwards[^1] * (0.1 + 0.9 * Math.Min(1, open * 2));
        deep += 6.283 * 260 * Math.Sqrt(45 / centimetres) / rate * (mouth - deep);
        return mouth - 0.85 * deep + sacSkin.Band * Sac;
    }
}
