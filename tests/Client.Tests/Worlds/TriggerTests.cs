/*
 * Exercises world triggers and receivers with a character whose two sphere limbs are moved in and
 * out of a box about the origin. Place builds a component on an inactive volume, so its fields are
 * set before it wakes. Move shifts a limb and steps the physics, from which entries and exits
 * follow. What comes of it is read either from an Ear, which writes down the messages it gets, or
 * from a Lamp, whose child a response switches.
 */
namespace Kazro.Client.Tests.Worlds;

public sealed class TriggerTests : IDisposable
{
    /// <summary>
    /// The box is 8 wide and ends 4 from the origin, so a limb here is well clear of it.
    /// </summary>
    static readonly Vector3 Outside = new(20, 0, 0);

    readonly CityGame _city = new();
    readonly SceneObject _body, _second;
    readonly Ear _ear = new SceneObject("Ear").AddComponent<Ear>();

    /// <summary>
    /// Each message adds its own word and a space, so the text keeps both the order and the number
    /// of messages.
    /// </summary>
    sealed class Ear : Component
    {
        public string Heard = "";

        public void Message_TriggerEnter() => Heard += "in ";
        public void Message_TriggerExit() => Heard += "out ";
        public void Message_TriggerInvoke() => Heard += "invoked ";
        public void Message_TriggerCustom() => Heard += "custom ";
    }

    /// <summary>
    /// The limbs are made here because Limb is an instance method that needs _city, and a field
    /// initializer can't call one.
    /// </summary>
    public TriggerTests() => (_body, _second) = (Limb(), Limb());

    public void Dispose() => _city.Dispose();

    SceneObject Limb()
    {
        var limb = new SceneObject("Limb", _city.Character.Transform);
        limb.Transform.Position = Outside;
        limb.AddComponent<SphereCollider>();
        return limb;
    }

    /// <summary>A component on a volume about the origin, set up before it wakes.</summary>
    static T Place<T>(Action<T> author) where T : Component, new()
    {
        var volume = new SceneObject("Volume") { Active = false };
        volume.AddComponent<BoxCollider>().Size = new Vector3(8);
        T made = volume.AddComponent<T>();
        author(made);
        volume.Active = true;
        return made;
    }

    /// <summary>
    /// The author runs last, so a test can replace the defaults: the Ear as observed object and the
    /// Player tag as filter.
    /// </summary>
    WorldTrigger Trigger(string kind = "Void", Action<WorldTrigger>? author = null) => Place<WorldTrigger>(trigger =>
    {
        trigger.triggerEvent = kind;
        trigger.observedObjects = [_ear.Object];
        trigger.triggerTag.Add(TagEnum.Player);
        author?.Invoke(trigger);
    });

    static void Move(SceneObject limb, Vector3 to)
    {
        limb.Transform.Position = to;
        Physics.Step();
    }

    /// <summary>
    /// Raises the key signal for player 0; with no subscriber it does nothing.
    /// </summary>
    static void Release(string key) => Signals.Find<Signal_Input__KeyRelease>()?.Invoke(0, key);

    /// <summary>An object with one child, which responses switch.</summary>
    static (WorldTrigger.Param Holder, SceneObject Child) Lamp(bool on = false)
    {
        var holder = new SceneObject("Holder");
        return (new WorldTrigger.Param { goParams = [holder] }, new SceneObject("Lamp", holder.Transform) { Active = on });
    }

    /// <summary>
    /// Both limbs are still inside when the object is switched off, so the one out comes from the
    /// switching and not from a physics step.
    /// </summary>
    [Fact]
    public void A_character_enters_once_whatever_its_colliders_and_leaves_when_the_trigger_is_switched_off()
    {
        WorldTrigger trigger = Trigger();
        Move(_body, default);
        Move(_second, default);
        trigger.Object.Active = false;
        Assert.Equal("in out ", _ear.Heard);
    }

    /// <summary>
    /// Each row breaks one condition: the first asks for a tag the character doesn't have, the
    /// second keeps the right tag under an unknown kind. The limb also leaves again, so an exit
    /// without an entry would be heard too.
    /// </summary>
    [Theory]
    [InlineData("Void", TagEnum.Monster)]
    [InlineData("NoSuchKind", TagEnum.Player)]
    public void Other_tags_and_unknown_kinds_let_nobody_in(string kind, TagEnum tag)
    {
        Trigger(kind, trigger => trigger.triggerTag = CharacterTag.Zero.Add(tag));
        Move(_body, default);
        Move(_body, Outside);
        Assert.Equal("", _ear.Heard);
    }

    /// <summary>
    /// The limb is in and out again before the delay of 1 has passed. The entry is still delivered
    /// when the timer runs, with no out after it, unless the trigger was destroyed meanwhile.
    /// </summary>
    [Theory]
    [InlineData(false, "in ")]
    [InlineData(true, "")]
    public void A_delayed_entry_comes_also_after_the_character_left_but_not_after_its_world(bool destroyed, string heard)
    {
        WorldTrigger trigger = Trigger(author: made => made.delayTrigger = 1);
        Move(_body, default);
        Move(_body, Outside);
        if (destroyed) Objects.DestroyNow(trigger.Object);
        GameTimer.Update(1);
        Assert.Equal(heard, _ear.Heard);
    }

    /// <summary>
    /// No limb is moved into the box; the character comes in through InvokeTrigger alone. Two calls
    /// are heard as two invocations, but the destruction sends a single out because the character
    /// is listed once.
    /// </summary>
    [Theory]
    [InlineData(false, "")]
    [InlineData(true, "invoked invoked out ")]
    public void From_outside_a_character_enters_again_and_again_but_is_listed_once(bool allowed, string heard)
    {
        WorldTrigger trigger = Trigger(author: made =>
        {
            made.allowOutsideTrigger = allowed;
            made.triggerTag = CharacterTag.Zero;
        });
        trigger.InvokeTrigger(_city.Character, null);
        trigger.InvokeTrigger(_city.Character, null);
        Objects.DestroyNow(trigger.Object);
        Assert.Equal(heard, _ear.Heard);
    }

    /// <summary>
    /// In mode 0 the key X gives nothing, so entering isn't enough there. Key A counts once, since
    /// its second release comes after the limb has left, and Void counts twice, as A and B are both
    /// released inside.
    /// </summary>
    [Theory]
    [InlineData(1, "A", "custom ")]
    [InlineData(0, "A", "custom ")]
    [InlineData(0, "Void", "custom custom ")]
    [InlineData(0, "X", "")]
    public void A_keyed_kind_acts_on_entry_or_on_its_key_and_only_inside(int mode, string key, string heard)
    {
        // This kind sends its message to the trigger's own object, so the test listens there and
        // not on the observed Ear.
        Ear own = Trigger("Generic",
            trigger => trigger.param = new() { intParams = [mode], stringParams = [key] }).Object.AddComponent<Ear>();
        Move(_body, default);
        Release("A");
        Release("B");
        Move(_body, Outside);
        Release("A");
        Assert.Equal(heard, own.Heard);
    }

    [Fact]
    public void A_recycled_bullets_trigger_is_as_it_was_authored()
    {
        WorldTrigger trigger = Trigger(author: made => made.param.intParams = [7]);
        trigger.param.AddObject(this);
        // Writes into the array in place. ResetParam must bring back 7 and not 8, so keeping a
        // reference to this same array would not be enough to restore it.
        trigger.param.intParams[0]++;
        trigger.triggerTag.Add(TagEnum.BOSS);
        trigger.ResetParam();
        Assert.Equal((7, null, false),
            (trigger.param.GetInt(0), trigger.param.GetObject<object>(0), trigger.triggerTag.Check(TagEnum.BOSS)));
    }

    /// <summary>
    /// The character starts at (3, 1, 0) and must end exactly at (0, 1, 0): X reaches the middle
    /// without swinging past it, and Y is left alone. CharacterEnter is called directly, so no limb
    /// has to move.
    /// </summary>
    [Fact]
    public void A_force_field_pulls_monsters_onto_its_middle_at_their_own_height()
    {
        _city.Character.Trait.Add(TagEnum.Monster);
        _city.Character.SetLocation(new Vector3(3, 1, 0), Quaternion.Identity);
        Trigger("ForceField", trigger => trigger.param.floatParams = [30]).CharacterEnter(_city.Character, null);
        for (int i = 0; i < 30; i++) GameLoop.RunFrame();
        Assert.Equal(new Vector3(0, 1, 0), _city.Character.Position);
    }

    /// <summary>
    /// The first number must be 0 and a third must exist, which is then the priority: 0, 0, 5 gives
    /// 5. A first number of 1 or a missing third gives -1.
    /// </summary>
    [Theory]
    [InlineData(new[] { 0, 0, 5 }, 5)]
    [InlineData(new[] { 1, 0, 5 }, -1)]
    [InlineData(new[] { 0, 0 }, -1)]
    public void Only_a_story_trigger_that_waits_for_a_key_has_a_priority(int[] ints, int priority)
    {
        Singleton<CharacterManager>.Get().SetTargetCharacter(_city.Character);
        _city.Character.ActiveModel!.Object.AddComponent<SphereCollider>();
        WorldTriggerArray array = Trigger("DramaSelector",
            trigger => trigger.param.intParams = ints).Object.AddComponent<WorldTriggerArray>();
        Assert.Equal(priority, array.GetNowPlayerAffectedTriggerPriority());
    }

    /// <summary>
    /// Codes are split at the semicolon and may go in any order, but the same one twice doesn't
    /// stand for another. A code is matched whole, so a doesn't answer for ab, and a list with a
    /// trailing semicolon stays unanswered after a.
    /// </summary>
    [Theory]
    [InlineData("a;b", "b a", true)]
    [InlineData("a;b", "a a", false)]
    [InlineData("ab", "a", false)]
    [InlineData("a;", "a", false)]
    public void A_list_of_groups_answers_when_the_last_is_gone(string groups, string emptied, bool answers)
    {
        (WorldTrigger.Param holder, SceneObject lamp) = Lamp();
        Place<WorldReceiver>(receiver =>
        {
            receiver.receiveEvent = ReceiverBase.Event.CharacterGroupEmpty;
            receiver.eventParam.stringParams = [groups];
            // A toggle also shows a surplus answer: the lamp starts dark, and a second response
            // would put it out again.
            receiver.responseName = "ToggleGameObject";
            receiver.responseParam = holder;
        });
        foreach (string code in emptied.Split(' ')) Signals.Find<Signal_Character__GroupEmpty>()!(code);
        Assert.Equal(answers, lamp.Active);
    }

    /// <summary>
    /// Four switches hold two of each direction. Beginning off, both switchings on are answered;
    /// beginning on, just the first switching off is. An object that was already off when the
    /// receiver woke gets no answer for going off later.
    /// </summary>
    [Theory]
    [InlineData(ReceiverBase.Event.GameObjectEnable, false, 2)]
    [InlineData(ReceiverBase.Event.GameObjectDisable, true, 1)]
    [InlineData(ReceiverBase.Event.GameObjectDisable, false, 0)]
    public void Switching_on_is_answered_each_time_and_switching_off_once(ReceiverBase.Event kind, bool begins, int answers)
    {
        var observed = new SceneObject("Observed") { Active = begins };
        (WorldTrigger.Param holder, SceneObject lamp) = Lamp();
        Place<WorldReceiver>(receiver =>
        {
            receiver.receiveEvent = kind;
            receiver.eventParam.goParams = [observed];
            receiver.responseName = "EnableGameObject";
            receiver.responseParam = holder;
        });
        int count = 0;
        for (int i = 0; i < 4; i++)
        {
            observed.Active = !observed.Active;
            // Darkened before each frame, so that an answer is counted in the frame it came and
            // not again in the next.
            lamp.Active = false;
            GameLoop.RunFrame();
            if (lamp.Active) count++;
        }
        Assert.Equal(answers, count);
    }

    [Fact]
    public void A_delayed_response_stays_its_own_when_the_pooled_function_serves_another_receiver()
    {
        (WorldTrigger.Param mine, SceneObject lamp) = Lamp();
        (WorldTrigger.Param others, SceneObject otherLamp) = Lamp();
        WorldReceiver first = Place<WorldReceiver>(made =>
        {
            made.delayResponse = 2;
            made.responseName = "EnableGameObject";
            made.responseParam = mine;
        });
        first.Message_TriggerExit();
        first.Message_TriggerEnter();
        // The first receiver goes off while its response is still waiting, and a second one with
        // the same response name is set up. The waiting response must keep the first one's
        // parameter and light its lamp, not the other.
        first.Object.Active = false;
        Place<WorldReceiver>(made =>
        {
            made.responseName = "EnableGameObject";
            made.responseParam = others;
        });
        Assert.False(lamp.Active);
        GameTimer.Update(2);
        Assert.Equal((true, false), (lamp.Active, otherLamp.Active));
    }

    /// <summary>
    /// With weights 1 and 0 each draw falls on the first link, which toggles its lamp: three draws
    /// leave it lit, two leave it dark. Without random each link answers once whatever the number
    /// of draws, so both lamps end lit.
    /// </summary>
    [Theory]
    [InlineData(true, 3, true, false)]
    [InlineData(true, 2, false, false)]
    [InlineData(false, 2, true, true)]
    public void A_random_receiver_answers_with_each_draw_or_with_every_link(bool random, int draws, bool first, bool second)
    {
        (WorldTrigger.Param Holder, SceneObject Child) heavy = Lamp(), weightless = Lamp();
        Place<RandomReceiver>(made =>
        {
            made.receiveEvent = ReceiverBase.Event.TriggerExit;
            made.triggerCount = 2;
            made.randomCount = draws;
            made.openRandom = random;
            made.eventParam = [new(), new()];
            made.responseName = ["ToggleGameObject", "ToggleGameObject"];
            made.responseRandomValue = [1, 0];
            made.responseParam = [heavy.Holder, weightless.Holder];
        }).Message_TriggerExit();
        Assert.Equal((first, second), (heavy.Child.Active, weightless.Child.Active));
    }

    /// <summary>
    /// The group has one member and two draws, so that trigger is entered twice and left twice. Its
    /// own filter is empty; the Player tag is checked on the random trigger instead.
    /// </summary>
    [Fact]
    public void A_random_trigger_enters_and_leaves_what_it_drew_past_that_ones_own_filter()
    {
        WorldTrigger drawn = Trigger(author: made => made.triggerTag = CharacterTag.Zero);
        Place<RandomTrigger>(made =>
        {
            made.triggerGroup = [new() { worldTrigger = drawn }];
            made.totalRandomCount = 2;
            made.destroyAfterEntered = false;
            made.triggerTag.Add(TagEnum.Player);
        });
        Move(_body, default);
        Move(_body, Outside);
        Assert.StartsWith("in in out out", _ear.Heard);
    }
}
