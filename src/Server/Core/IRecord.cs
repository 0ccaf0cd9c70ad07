namespace Kazro.Server;

/// <summary>A module's part of what an owner has. It is stored under its name, which stays when the class is renamed.</summary>
public interface IRecord
{
    static abstract string Name { get; }
}
