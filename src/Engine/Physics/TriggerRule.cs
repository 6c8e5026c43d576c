namespace Engine;

/// <summary>Whether a query finds triggers. By default it does.</summary>
public enum TriggerRule { Usual, Collide, Ignore }
