/*
 * Empties the collection of patients in one go and keeps the collection itself.
 */
namespace PexloGames;

public partial class DinoRegenerator
{
    public void Cleanup() => patients.Clear();
}
