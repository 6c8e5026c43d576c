namespace Engine;

/// <summary>Whether a query finds triggers, too. Usually it does.</summary>
public enum TriggerRule { Usual, Collide, Ignore }
