namespace PexloGames;

/// <summary>Each is shown by the template of its name.</summary>
public enum ParticleEffects
{
    TutorialEmissionCircle, GainXPEmission, LevelUpEmission, TurnDust, TamingEmission, Heal, HealEffect, AbilityClickEffect,
    AbilityButtonCastingEffect, SmokeHit, AbilityBlockSuccess,
}
