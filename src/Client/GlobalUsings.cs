global using Kazro.Engine;
