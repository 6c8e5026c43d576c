/*
 * Lists the kinds of noise to choose from, with Perlin as the default value 0.
 */
namespace Engine;

public enum NoiseType { Perlin, Cellular, Cellular2x2, Simplex }
