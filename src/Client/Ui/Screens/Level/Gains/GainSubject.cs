namespace Kazro.Client.Ui;

/// <summary>Whom a level's bonus favours.</summary>
public enum GainSubject { All, Buddy, Skin, Core }

/// <summary>What a level's bonus gives.</summary>
public enum GainKind { Output = 1, Consume, Attribute }
