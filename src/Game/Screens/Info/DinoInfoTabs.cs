/*
 * Cast to int, the values index the tabs of DinoInfoWindow, so their order matters.
 */
namespace PexloGames;

public enum DinoInfoTabs { Bio, Evolution, Abilities }
