/*
 * Synthesises single notes as arrays of samples. Play looks the name up in two tables: struck
 * instruments go to Strike, which sums fading partials, and blown ones to Blow, which sums
 * overtones and filtered noise under a swelling and falling volume. Each instrument is also
 * rendered once at start-up to find the factor that evens out its loudness. Play does not apply
 * that factor, so the caller has to multiply by Evenness.
 */
namespace Modeller.Sounds;

/// <summary>The players of the music, each as a sum of partials: always in tune, and never higher than the file can hold.</summary>
static class Instruments
{
    /// <summary>A partial of a struck instrument: pitch, strength and ringing, as shares of the lowest one. Hard hits bring out the weak ones.</summary>
    readonly record struct Partial(double Ratio, double Strength, double WhenHard, double Ringing);

    /// <summary>
    /// Seconds is the ringing time at 220 hertz and ShorterWithPitch the exponent by which it
    /// shrinks: the pluck's 3.4 seconds become about 2.5 one octave higher. HeldLonger is how many
    /// seconds a note may ring past its written end.
    /// </summary>
    sealed record StruckBody(double Seconds, double ShorterWithPitch, double HeldLonger, Partial[] Partials);

    /// <summary>Times in seconds, vibrato in semitones, the second player's distance in hundredths of one.</summary>
    sealed record Pipe(double[] Overtones, double Attack, double Release, double Vibrato, double Breath, double SecondPlayer = 0, double Bite = 0,
        double Longest = 60);

    /// <summary>
    /// The pluck's partials are stretched slightly above whole multiples, like those of a stiff
    /// string: the 14th lies at about 14.27. Some of its strengths are negative, which is why
    /// Strike sums absolute values.
    /// </summary>
    static readonly Dictionary<string, StruckBody> struck = new()
    {
        ["pluck"] = new(3.4, 0.45, 0.6, [.. Enumerable.Range(1, 14).Select(n =>
            new Partial(n * Math.Sqrt(1 + 0.0002 * n * n), SteadyMath.Sin(n * 0.09) / n * SteadyMath.Exp2(-(n - 1) * 0.42), 0.3 * (n - 1),
                1 / (1 + 0.1 * n * n)))]),
        ["bass"] = new(2.2, 0.3, 0.15, [.. Enumerable.Range(1, 7).Select(n => new Partial(n, SteadyMath.Exp2(-(n - 1) * 0.95), 0, 1 / (1 + 0.12 * n * n)))]),
        ["mallet"] = new(1.5, 0.6, 3, [new(1, 1, 0, 1), new(3.98, 0.12, 0.7, 0.3), new(9.6, 0.04, 0.7, 0.1)]),
        ["thumb"] = new(1.9, 0.5, 3, [new(1, 1, 0, 1), new(2, 0.22, 0, 0.7), new(5.8, 0.08, 0.7, 0.18), new(9.1, 0.03, 0.7, 0.18)]),
        ["chime"] = new(3.2, 0.4, 4, [new(1, 1, 0, 1), new(2.76, 0.35, 0.4, 0.6), new(5.4, 0.12, 0.6, 0.35)]),
    };

    static readonly Dictionary<string, Pipe> blown = new()
    {
        ["flute"] = new([1, 0.32, 0.16, 0.05, 0.02], 0.07, 0.14, 0.10, 0.11),
        ["reed"] = new([1, 0.1, 0.42, 0.07, 0.2, 0.04, 0.08], 0.05, 0.12, 0.08, 0.05),
        ["pad"] = new([1, 0.4, 0.25, 0.14, 0.08, 0.05, 0.03], 0.7, 1.1, 0.03, 0.012, SecondPlayer: 4.5),
        ["horn"] = new([1, 0.85, 0.66, 0.5, 0.36, 0.26, 0.18, 0.12, 0.08, 0.05], 0.055, 0.16, 0.05, 0.015, SecondPlayer: 3, Bite: 1.2),
        ["bow"] = new([1, 0.6, 0.45, 0.34, 0.26, 0.2, 0.15, 0.11, 0.08, 0.06], 0.014, 0.14, 0, 0.03, SecondPlayer: 6, Bite: 0.5, Longest: 0.16),
        ["strings"] = new([1, 0.62, 0.4, 0.3, 0.2, 0.13, 0.09, 0.05], 0.28, 0.5, 0.12, 0.012, SecondPlayer: 7, Bite: 0.4),
    };

    /// <summary>
    /// Must stay below both tables: static fields are initialised in the order they are written,
    /// and Weigh plays from them.
    /// </summary>
    static readonly Dictionary<string, double> evenness = struck.Keys.Concat(blown.Keys).ToDictionary(name => name, Weigh);

    /// <summary>The factor that makes a middle note of every instrument equally loud.</summary>
    public static double Evenness(string name) => Drums.Has(name) ? 1 : evenness[name];

    /// <summary>
    /// Weighs one fixed note with fixed dice, so the factor of an instrument is the same in every
    /// run.
    /// </summary>
    static double Weigh(string name)
    {
        const int rate = 32000;
        var clip = new Clip(rate, rate, false);
        clip.Add(Play(name, 523, 0.5, 0.55, new Dice("even"), rate), 0, 1, 0);
        return Loudness.GainTo(-20, clip);
    }

    /// <summary>
    /// Blown notes are cut to the longest their pipe allows, so a bow sounds for 0.16 seconds plus
    /// its release however long the note is written.
    /// </summary>
    public static double[] Play(string name, double hertz, double seconds, double strength, Dice dice, int rate) =>
        struck.TryGetValue(name, out var body) ? Strike(body, hertz, seconds, strength, dice, rate)
        : blown.TryGetValue(name, out var pipe) ? Blow(pipe, hertz, Math.Min(seconds, pipe.Longest), strength, dice, rate)
        : throw new FormatException($"no instrument is called \"{name}\": {string.Join(", ", struck.Keys.Concat(blown.Keys))}");

    /// <summary>High notes and high partials fade first.</summary>
    static double[] Strike(StruckBody body, double hertz, double seconds, double strength, Dice dice, int rate)
    {
        double life = body.Seconds * SteadyMath.Power(hertz / 220, -body.ShorterWithPitch);
        // Ends at whichever comes first, the natural ringing or the held time: a pluck of 0.5
        // seconds at 220 hertz gets 1.1 seconds, not 3.4.
        var samples = new double[(int)(Math.Min(life, seconds + body.HeldLonger) * rate)];
        double[] gains = [.. body.Partials.Select(partial => partial.Strength * SteadyMath.Exp2(partial.WhenHard * strength))];
        for (int p = 0; p < gains.Length; p++)
        {
            // Dividing by the sum keeps the total at the strength of the hit, so WhenHard shifts
            // the balance between partials and not the volume. The draw comes before the skip
            // below, so a skipped partial uses one as well.
            double turns = hertz * body.Partials[p].Ratio / rate, gain = gains[p] / gains.Sum(Math.Abs) * strength * dice.Next(0.9, 1.1);
            // A partial above half the sample rate would fold back as a wrong, lower tone; at
            // 32000 the limit here is 14400 hertz.
            if (turns > 0.45) continue;

            // A recurrence yields the fading sine from its last two values, without a sine call
            // for each sample.
            double fading = SteadyMath.Fading(life * body.Partials[p].Ringing, rate), turn = 2 * fading * SteadyMath.Cos(turns);
            // These starting values make the first sample gain * fading * sine of one turn, so the
            // partial sets in from zero without a click.
            double now = 0, before = -gain * SteadyMath.Sin(turns) / fading;
            for (int i = 0; i < samples.Length; i++)
            {
                (now, before) = (turn * now - fading * fading * before, now);
                samples[i] += now;
            }
        }
        AddTouch(samples, strength, dice, rate / 50);
        // Comes last, because the array may end while partials still ring and the touch noise has
        // to be included.
        Clip.Fade(samples, rate / 400, rate / 12);
        return samples;
    }

    /// <summary>Adds the noise of the finger or stick.</summary>
    static void AddTouch(double[] samples, double strength, Dice dice, int length)
    {
        double tick = 0;
        for (int i = 0; i < samples.Length && i < length; i++)
        {
            // Moves 35 percent of the way to a new random value each time, which takes the
            // sharpest hiss out of the noise.
            tick += 0.35 * (dice.Either() - tick);
            samples[i] += tick * 0.10 * strength * strength * (1 - i / (double)length);
        }
    }

    static double[] Blow(Pipe pipe, double hertz, double seconds, double strength, Dice dice, int rate)
    {
        int players = pipe.SecondPlayer > 0 ? 2 : 1;
        var samples = new double[(int)((seconds + pipe.Release) * rate)];
        double trembling = dice.Next(4.6, 5.4);
        for (int player = 0; player < players; player++)
        {
            // The two players lie on either side of the note: strings with 7 are tuned 0.07
            // semitones below and above it.
            double tuning = players == 1 ? 1 : SteadyMath.Semitones((player * 2 - 1) * pipe.SecondPlayer / 100);
            Blow(samples, pipe, hertz * tuning, seconds, strength / players, trembling, dice, rate);
        }
        return samples;
    }

    static void Blow(double[] samples, Pipe pipe, double hertz, double seconds, double strength, double trembling, Dice dice, int rate)
    {
        // Pitch, volume and colour change slowly, so they are worked out only every 16 samples,
        // the first included.
        const int step = 16;
        double phase = dice.Next(), turn = 0, volume = 0, dark = 0, air = 0;
        // Counts the overtones below 0.42 of the sample rate. At 32000 a horn on 1500 hertz keeps
        // 8 of its 10.
        int audible = pipe.Overtones.TakeWhile((_, i) => hertz * (i + 1) < rate * 0.42).Count();
        var breath = new BandFilter(hertz * 1.5, 2, rate);
        for (int i = 0; i < samples.Length; i++)
        {
            if (i % step == 0)
            {
                // After the written end, left falls from 1 to 0 over the release, for which the
                // array has room.
                double time = i / (double)rate, risen = Math.Min(1, time / pipe.Attack), left = Math.Clamp(1 - (time - seconds) / pipe.Release, 0, 1);
                // Vibrato sets in after 0.25 seconds and is full at 0.65.
                double open = SteadyMath.Smooth(risen) * left * left, late = Math.Clamp((time - 0.25) * 2.5, 0, 1),
                    tremble = late * SteadyMath.Sin(time * trembling);
                // 0.0595 is about one semitone as a share of the frequency. A single player starts
                // 1.2 percent flat and slides up during the attack.
                turn = hertz * (1 + 0.0595 * pipe.Vibrato * tremble - (pipe.SecondPlayer > 0 ? 0 : 0.012 * (1 - risen))) / rate;
                // The factor from each overtone to the next. A flute at strength 0.5 gets 2 to the
                // power of -0.3, about 0.81, so soft notes are duller.
                dark = SteadyMath.Exp2(-(1 - Math.Min(1, strength)) * 0.6 - pipe.Bite * (1 - open * (0.75 + 0.25 * SteadyMath.Exp2(-time * 5))));
                volume = open * strength * (1 + 0.06 * tremble);
                air = pipe.Breath * 2 * (1 + 2 * (1 - risen)) * open * strength;
            }
            // Adding up the phase keeps the wave unbroken when the pitch moves.
            phase += turn;
            breath.Pass(dice.Either());
            samples[i] += Overtones(pipe.Overtones, audible, phase, dark) * volume + breath.Band * air;
        }
    }

    /// <summary>Each overtone is calculated from the two before it.</summary>
    static double Overtones(double[] strengths, int count, double phase, double dark)
    {
        // Uses sin((k+1)x) = 2 cos(x) sin(kx) - sin((k-1)x), so one sine and one cosine serve all
        // overtones.
        double sine = SteadyMath.Sin(phase), twice = 2 * SteadyMath.Cos(phase), before = 0, sum = 0, gain = 1;
        for (int k = 0; k < count; k++)
        {
            sum += strengths[k] * gain * sine;
            // Applied after the sum, so the lowest tone keeps its full strength.
            gain *= dark;
            (sine, before) = (twice * sine - before, sine);
        }
        return sum;
    }
}
