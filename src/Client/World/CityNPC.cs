namespace Kazro.Client.World;

/// <summary>A person who lives in the city.</summary>
public class CityNPC : Component;
