namespace Kazro.Client.Tests;

public sealed class SpriteTests : IDisposable
{
    readonly AuthoredContent _content = new();

    public void Dispose() => _content.Dispose();

    [Fact]
    public void RecipesBecomeSpritesOfAnAtlas()
    {
        _content.Write("sprites/AtlasTest/a.txt", """
            sprite frame 20,10 border 4,2   # a remark
              box
              fill #FF0000
              box 5,2,10,4
              fill #0000FF80
            icon check M5 12.5l5 5L19 7
            """);
        Assert.True(_content.Build(), _content.Faults);
        Atlas atlas = Bundle.Open(Directory.GetFiles(_content.Target, "ui_atlas_.bundle",
            SearchOption.AllDirectories)[0])!.Load<Atlas>("AtlasTest")!;
        AtlasSprite frame = atlas.GetSprite("frame")!;
        Assert.Equal((new Vector2(20, 10), new Vector4(4, 2, 4, 2), new Vector2(48, 48)),
            (frame.Size, frame.Border, atlas.GetSprite("check")!.Size));
        Assert.Null(atlas.GetSprite("nothing"));
        Assert.Equal(0xFF0000FFu, ColorAt(atlas.Texture, frame, 0.02f, 0.05f));
        // Half blue over red, in the upper part.
        Assert.Equal(0x7F0080FFu, ColorAt(atlas.Texture, frame, 0.5f, 0.6f));

        _content.Write("sprites/AtlasTest/a.txt", "sprite frame 20,10\n  box\n  fil #FF0000");
        Assert.False(_content.Build());
        Assert.Contains("sprites/AtlasTest/a.txt(3)", _content.Faults);
    }

    static uint ColorAt(Texture texture, AtlasSprite sprite, float x, float y)
    {
        int column = (int)((sprite.Uv.X + sprite.Uv.Width * x) * texture.Width);
        int row = (int)((sprite.Uv.Y + sprite.Uv.Height * y) * texture.Height);
        ReadOnlySpan<byte> pixel = texture.Pixels.AsSpan((row * texture.Width + column) * 4, 4);
        return (uint)(pixel[0] << 24 | pixel[1] << 16 | pixel[2] << 8 | pixel[3]);
    }

    [Fact]
    public void NodesArePlacedAgainstTheBoxAroundThem()
    {
        _content.Write("templates/Caption.xml", """<Template name="Caption" text=""><Label at="TopLeft" pos="10,-5" text="{text}"/></Template>""")
            .Write("prefabs/box.xml", """
                <Sprite spriteName="" size="200,100">
                  <Widget name="corner" at="BottomRight" pos="-10,10" size="*/4,*-60"/>
                  <Node pos="30,0"><Widget name="deep" at="Left" size="20,20"/></Node>
                  <Node use="Caption" name="text" text="a"/>
                </Sprite>
                """)
            .Write("prefabs/page.xml", """<Sprite spriteName="" size="*-400,100"><Widget name="corner" at="TopLeft" size="20,20"/></Sprite>""");
        Assert.True(_content.Build(), _content.Faults);
        Bundle bundle = Bundle.Open(Directory.GetFiles(_content.Target, "prefab_.bundle", SearchOption.AllDirectories)[0])!;
        SceneObject box = bundle.Load<SceneObject>("box")!;
        Widget At(string path) => box.Transform.Find(path)!.Object.GetComponent<Widget>()!;
        // 50 x 40, touching the corner but for 10 units each way.
        Assert.Equal((new Vector2(50, 40), new Vector3(65, -20, 0)), (At("corner").Size, At("corner").Transform.LocalPosition));
        Assert.Equal(new Vector3(-120, 0, 0), At("Node/deep").Transform.LocalPosition);
        Assert.Equal((Pivot.TopLeft, new Vector3(-90, 45, 0)), (At("text").Pivot, At("text").Transform.LocalPosition));
        // As wide as the smallest screen but for 400 units.
        Assert.Equal(new Vector3(-750, 40, 0), bundle.Load<SceneObject>("page")!.Transform.Find("corner")!.LocalPosition);
    }
}
