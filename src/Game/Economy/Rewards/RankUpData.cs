/*
 * Pairs a new rank with its merged rewards while RankUpManager queues it.
 */
namespace PexloGames;

public sealed record RankUpData(int newLevel, RankUpRewards rankUpRewards);
