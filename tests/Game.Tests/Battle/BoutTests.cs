namespace Kazro.Game.Tests;

public sealed class BoutTests
{
    [Fact]
    public void Smoke()
    {
        using Fight fight = new("ren,aoi,shion", "noise_slime*2");
        Bout bout = new(1);
        for (int i = 0; i < 600; i++) bout.Step();
        fight.Again("gaku", "rust_guardian");
        for (int i = 0; i < 600; i++) bout.Step();
    }
}
