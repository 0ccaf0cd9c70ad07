namespace Kazro.Client.Presentation;

/// <summary>Where a model is shown: in battles, in the city, on screens.</summary>
public enum ModelType { Default, City, Show }
