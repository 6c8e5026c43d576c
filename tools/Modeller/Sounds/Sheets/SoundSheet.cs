/*
 * Draws spectrograms of recipes into numbered PNG pages of up to 48 cells. Save makes the clips in
 * parallel, and Draw gives each its own cell, so the threads share one sheet without overlapping.
 * For each pixel column Spectrum measures one window of the left channel, and Colour turns the
 * strengths into heat.
 */
using Modeller.Icons;

namespace Modeller.Sounds;

/// <summary>Pictures of sounds for people who tune them: time to the right, pitch upwards, with name, loudness and highest peak.</summary>
static class SoundSheet
{
    const int columns = 8, rows = 6, width = 236, height = 150, caption = 26, window = 2048;
    const double lowestHertz = 50, highestHertz = 14000, quietestDecibels = -75;

    static readonly Vector3[] heat = [new(.02f, .03f, .08f), new(.16f, .11f, .38f), new(.72f, .22f, .36f), new(.98f, .62f, .22f), new(1, .98f, .78f)];

    public static void Save(string folder, string title, IEnumerable<Recipe> recipes)
    {
        int page = 0;
        foreach (var group in recipes.Chunk(columns * rows))
        {
            var sheet = Pixels.Paint(columns * width, (group.Length + columns - 1) / columns * (height + caption), (_, _) => Vector4.UnitW);
            Parallel.For(0, group.Length, i => Draw(sheet, group[i].Name, group[i].Make(), i % columns * width, i / columns * (height + caption)));
            sheet.SavePng(Path.Combine(folder, $"{title} {++page}.png"));
        }
    }

    static void Draw(Picture sheet, string name, Clip clip, int left, int top)
    {
        float peak = clip.Left.Concat(clip.Right).Select(Math.Abs).Max();
        Letters.Write(sheet, name, left + 2, top + height + 2);
        Letters.Write(sheet, FormattableString.Invariant($"{clip.Seconds:0.0}s {Loudness.Of(clip):0} loud {20 * Math.Log10(peak):0.0} peak"), left + 2,
            top + height + 14);
        for (int x = 0; x < width - 4; x++)
        {
            // The window is centred on the column's moment, so it may begin before the clip or end
            // after it; Spectrum.Of leaves those places at zero.
            double[] spectrum = Spectrum.Of(clip.Left, (int)((x + .5) / (width - 4) * clip.Length) - window / 2, window);
            for (int y = 0; y < height; y++)
            {
                // Equal steps upwards are equal ratios of pitch. At 44100 samples per second 440
                // Hz falls at place 20.4, between values 20 and 21.
                double hertz = lowestHertz * Math.Pow(highestHertz / lowestHertz, 1 - (y + .5) / height),
                    place = Math.Min(hertz / clip.Rate * window, spectrum.Length - 2);
                double strength = double.Lerp(spectrum[(int)place], spectrum[(int)place + 1], place % 1);
                // 0 dB gives 1 and -75 dB gives 0. The tiny addend avoids the logarithm of zero.
                sheet[left + x, top + y] = new Vector4(Colour(1 - 20 * Math.Log10(strength + 1e-9) / quietestDecibels), 1);
            }
        }
    }

    static Vector3 Colour(double strength)
    {
        // Staying below 1 keeps the next colour inside the table: 0.6 gives place 2.4, between the
        // third and fourth.
        double place = Math.Clamp(strength, 0, .999) * (heat.Length - 1);
        return Vector3.Lerp(heat[(int)place], heat[(int)place + 1], (float)(place % 1));
    }
}
