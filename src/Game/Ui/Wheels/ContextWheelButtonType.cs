/*
 * Keys the manager's button templates, and each element's settings pick one.
 */
namespace PexloGames;

public enum ContextWheelButtonType { Normal, Title, Animation }
