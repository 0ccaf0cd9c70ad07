/*
 * Builds a tiny but complete fighter content, with actions, tables and behaviour trees that refer
 * to each other, and checks the build from both sides. The first test loads the result and looks
 * at the finished timeline. The second replaces one piece of text at a time and expects the build
 * to fail with the file, line and reason. Content passes its texts through the given function, so
 * both tests share one valid starting point.
 */
namespace Kazro.Client.Tests;

public sealed class ActionContentTests
{
    /// <summary>
    /// The faults below name lines of this text, so moving an element to another line changes what
    /// they must say. The elements are out of time order on purpose: the effect at 9 stands before
    /// the input, which has no time and starts at 0, and the bullet at 4.
    /// </summary>
    const string Actions = """
        <Actions>
          <Node name="spark" with="CommonEffect"/>
          <Action name="cut" frames="20">
            <Effect at="9" name="~spark" on="v_Rweapon" ends="action"/> <InputRec translate="11$12"/>
            <Bullet at="4" id="500"><Node with="DCombatBulletSkill" hitEffAsset="~spark"/></Bullet>
          </Action>
        </Actions>
        """;

    /// <summary>
    /// Every reference must resolve while nothing is replaced. Action 12 points to auxiliary 7,
    /// which makes it an auxiliary and lets the swapped order 12 11 fail. The hero's tree reads
    /// manual input and the slime's sets isManualCount; each would be refused for the other kind of
    /// fighter.
    /// </summary>
    static AuthoredContent Content(Func<string, string> spoil) => new AuthoredContent().Write("actions/hero.xml", spoil(Actions))
        .Write("tables/GameData_Bullet.csv", "ID\n500")
        .Write("tables/GameData_SkillAux.csv", "ID\n7")
        .Write("tables/GameData_SkillAction.csv", spoil("ID,actionName,auxID\n11,cut,0\n12,cut,7"))
        .Write("tables/GameData_Skill.csv", spoil("ID,type,action\n1,0,11 12"))
        .Write("tables/GameData_Character.csv", spoil("ID,type,qp,behavior\n1001,1,0,AI/hero\n5001,2,0,AI/slime"))
        .Write("trees/AI/idle.xml", """<Tree agent="DCombatCore"><Loop><CheckThink/></Loop></Tree>""")
        .Write("trees/AI/hero.xml", spoil("""<Tree agent="DCombatCore"><Loop><GetManualDtime above="1"/><Set isRunTo="1"/></Loop></Tree>"""))
        .Write("trees/AI/slime.xml", spoil("""<Tree agent="DCombatCore"><Loop><GetHpRatio above="0"/><Set isManualCount="1"/></Loop></Tree>"""));

    [Fact]
    public void An_action_becomes_keys_in_the_order_of_time_and_its_own_bullet_a_template()
    {
        using AuthoredContent content = Content(static text => text);
        Assert.True(content.Build(), content.Faults);
        content.Install();
        ActionLine line = content.Assets.Load<ActionData>("Action/cut")!.ActionLine!;
        Assert.Equal([0, 4, 9], line.ListKey!.Select(static key => key.BeginInFrame));
        Assert.True(line.ListKey![2].ListEvent[0] is ActionEvent_effect
        {
            BindPoint: EnumEffectBindPoint.v_Rweapon,
            EndCondition: EnumEffectEndCondition.AttackStatus
        });
        // The bullet's inner node has become a template of its own, which the event names by its
        // asset path.
        SceneObject bullet = content.Assets.Load<SceneObject>(((ActionEvent_bullet)line.ListKey[1].ListEvent[0]).EffectName)!;
        // The tilde was replaced by the folder of the action file, here hero.
        Assert.Equal("Prefab/Skill/hero/spark", bullet.GetComponent<DCombatBulletSkill>()!.hitEffAsset!.Path);
    }

    [Theory]
    [InlineData("name=\"~spark\"", "name=\"~sprak\"", "hero.xml(4): there is no asset Prefab/Skill/hero/sprak")]
    [InlineData("id=\"500\"", "id=\"501\"", "hero.xml(5): there is no GameData_Bullet 501")]
    [InlineData("11$12", "11$13", "hero.xml(4): there is no GameData_SkillAction 13")]
    [InlineData("at=\"9\"", "at=\"21\"", "hero.xml(4): frame 21 is outside")]
    [InlineData("InputRec", "Input", "hero.xml(4): <Input> is no event")]
    [InlineData("11,cut", "11,chop", "GameData_SkillAction.csv(2): there is no timeline chop")]
    [InlineData("11 12", "12 11", "GameData_Skill.csv(2): an auxiliary can't begin a skill that may cost points")]
    [InlineData("1001,1,0", "1001,1,50", "GameData_Character.csv(2): players' characters must have no QP")]
    [InlineData("GetHpRatio", "GetDistanceToPlayer",
        "GameData_Character.csv(3): there is no tree that is the same on all clients AI/slime")]
    [InlineData("isRunTo", "isManualCount",
        "GameData_Character.csv(2): there is no tree that leaves isManualCount alone AI/hero")]
    [InlineData("GetHpRatio above=\"0\"", "TryAutoAttack param0=\"3\"",
        "GameData_Character.csv(3): there is no tree that does without its fighter's skill 3 AI/slime")]
    public void What_would_fail_in_a_fight_fails_the_build(string right, string wrong, string fault)
    {
        using AuthoredContent content = Content(text => text.Replace(right, wrong));
        Assert.False(content.Build());
        Assert.Contains(fault, content.Faults);
    }
}
