/*
 * Upgrade stages of a habitat; room planning counts with Ultimate's population cap.
 */
namespace PexloGames;

public enum HabitatLevel { Basic, Advanced, Ultimate }
