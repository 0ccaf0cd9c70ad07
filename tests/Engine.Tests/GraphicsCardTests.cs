/*
 * Checks that GraphicsCard.Model cuts the renderer text a driver reports down to the card's model
 * name.
 */
using Xunit;

namespace Kazro.Engine.Tests;

public class GraphicsCardTests
{
    /// <summary>
    /// Bus suffixes, trademark marks in either case, the word Series and a driver's brackets go,
    /// and a name inside zink's brackets is taken out. Laptop GPU and Apple stay, and empty text
    /// stays empty.
    /// </summary>
    [Theory]
    [InlineData("NVIDIA GeForce RTX 3060/PCIe/SSE2", "GeForce RTX 3060")]
    [InlineData("GeForce GTX 1660 Ti/PCIe/SSE2", "GeForce GTX 1660 Ti")]
    [InlineData("NVIDIA GeForce RTX 4070 Laptop GPU/PCIe/SSE2", "GeForce RTX 4070 Laptop GPU")]
    [InlineData("AMD Radeon RX 6700 XT (radeonsi, navi22, LLVM 15.0.7, DRM 3.49, 6.1.0-18-amd64)", "Radeon RX 6700 XT")]
    [InlineData("Radeon RX 590 Series", "Radeon RX 590")]
    [InlineData("Mesa Intel(R) Arc(tm) A770 Graphics (DG2)", "Arc A770 Graphics")]
    [InlineData("Intel(R) Arc(TM) A770 Graphics", "Arc A770 Graphics")]
    [InlineData("zink Vulkan 1.3(NVIDIA GeForce RTX 3060 (NVK GA106))", "GeForce RTX 3060")]
    [InlineData("Apple M2 Pro", "Apple M2 Pro")]
    [InlineData("llvmpipe (LLVM 15.0.6, 256 bits)", "llvmpipe")]
    [InlineData("", "")]
    public void ACardHasOneNameWhateverItsDriverAdds(string renderer, string model) =>
        Assert.Equal(model, GraphicsCard.Model(renderer));
}
