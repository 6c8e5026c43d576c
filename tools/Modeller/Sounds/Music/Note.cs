namespace Modeller.Sounds;

/// <summary>One note of a score: when it starts and how long it lasts, in beats, which piano key it is (none for drums), and who plays it.</summary>
readonly record struct Note(double Beat, double Beats, int Key, double Strength, string Instrument, string Part);
