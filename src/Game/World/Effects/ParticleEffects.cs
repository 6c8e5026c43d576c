namespace PexloGames;

/// <summary>Shared effects. Each has a template of the same name.</summary>
public enum ParticleEffects
{
    TutorialEmissionCircle, GainXPEmission, LevelUpEmission, TurnDust, TamingEmission, Heal, HealEffect, AbilityClickEffect,
    AbilityButtonCastingEffect, SmokeHit, AbilityBlockSuccess,
}
