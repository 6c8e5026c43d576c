/*
 * Exposes the team given at construction, which cannot be set afterwards.
 */
namespace PexloGames;

public partial class PvPTeamInformation
{
    public TeamNumber team { get; } = team;
}
