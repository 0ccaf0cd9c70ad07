using System.Globalization;
using Kazro.Client.Combat;

namespace Kazro.ContentTool;

/// <summary>
/// Action timelines, many in a file, together with the bullets and effects that they make: one that stands inside an event is
/// that event's own, one beside the actions has a name, and is <c>~name</c> to the rest of the file.
/// </summary>
sealed class ActionBuilder() : Builder("actions", ".xml")
{
    /// <summary>
    /// For each kind of event: the field that an attribute fills, and after a colon the kind of content that it must name.
    /// </summary>
    static readonly Dictionary<ActionEventType, string> Words = new()
    {
        [ActionEventType.Effect] =
            "name=EffectName:asset alias=AliasName on=BindPoint ends=EndCondition stays=InScene turns=Follow",
        [ActionEventType.Move] = "towards=MoveType distance=MoveDistance seconds=MoveSeconds",
        [ActionEventType.Bullet] =
            "name=EffectName:asset id=BulletId:GameData_Bullet speed=FlySpeed alias=AliasName from=BulletType on=HostBindPoint "
                + "ends=EndCondition stays=InScene turns=Follow carrier=BindEffectName:asset carrierAlias=BindEffectAliasName "
                + "carrierOn=EffectBindPoint",
        [ActionEventType.Anim] = "name=AnimName:clip",
        [ActionEventType.InputRec] = "seconds=RecordSeconds translate=ListTranslate:GameData_SkillAction",
        [ActionEventType.CanFinish] = "move=IfMoveCanInterrupt",
        [ActionEventType.Buff] = "id=BuffId:GameData_Buff seconds=BuffLength ends=AttackStatus byLevel=WithUpgrade",
        [ActionEventType.TimeScale] = "seconds=Seconds scale=Scale",
        [ActionEventType.CheckState] = "fail=AnimName:timeline float=AnimName:clip",
        [ActionEventType.JoystickCtrl] = "enable=Enable",
        [ActionEventType.AttackPause] = "seconds=Seconds scale=Scale",
        [ActionEventType.FindTarget] = "who=TargetType alias=Alias",
        [ActionEventType.TurnScheme] = "to=TurnScheme",
        [ActionEventType.Script] = "script=ScriptName:asset call=FuncName",
        [ActionEventType.RemoveEffect] = "alias=AliasName",
        [ActionEventType.RemoveAllBuffType] = "type=BuffType",
        [ActionEventType.ChangePriority] = "to=Offset",
        [ActionEventType.HitPause] = "",
        [ActionEventType.ShiftSpeed] = "speed=ShiftSpeed",
    };

    public override bool ReadsClasses => true;

    public override IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all)
    {
        List<SourceFile> templates =
            all.FindAll(static file => file.Path.StartsWith("templates/effects/", StringComparison.Ordinal));
        return files.Select(file => new Job(this, file.Path, [file, .. templates]));
    }

    public override void Build(Job job, Output output)
    {
        Element root = Element.Read(job.File);
        if (root.Name != "Actions") throw root.Fault("timelines stand in <Actions models=\"…\">");
        var templates = new Templates();
        foreach (SourceFile file in job.Files.Skip(1)) templates.Add(Element.Read(file));
        var reader = new Reader($"Prefab/Skill/{Below(job.File)}/", templates, output);
        reader.SpellOut(root);
        foreach (Element own in root.Children.Where(static child => child.Name == "Template")) templates.Add(own);
        foreach (Element child in root.Children.Where(static child => child.Name != "Template").SelectMany(templates.Expand))
        {
            string name = child["name"] ?? throw child.Fault($"<{child.Name}> needs a name");
            if (child.Name == "Action")
                output.Notes.Try(() => reader.AddAction(child, name, (child["models"] ?? root["models"] ?? "").Split(' ')));
            else output.Notes.Try(() => reader.AddPrefab(child, name));
        }
    }

    sealed class Reader(string folder, Templates templates, Output output)
    {
        Notes Notes => output.Notes;

        public void SpellOut(Element at)
        {
            foreach ((string attribute, string text) in at.Attributes.ToArray())
                at.Attributes[attribute] = text.Replace("~", folder);
            at.Children.ForEach(SpellOut);
        }

        public string AddPrefab(Element node, string name)
        {
            node.Attributes["name"] = name;
            WantSounds(node);
            output.Add(folder + name, "template", TreeWriter.Write([TreeCompiler.Template(node, name, templates, Notes)]));
            return folder + name;
        }

        void WantSounds(Element at)
        {
            if (at.Name == "KZAudioEvent" && at["event"] is { Length: > 0 } sound)
                Notes.Want("sound", $"{at["bank"]}/{sound}", at);
            at.Children.ForEach(WantSounds);
        }

        /// <param name="models">Those that play it: each must have its clips.</param>
        public void AddAction(Element action, string name, string[] models)
        {
            int frames = (int)action.Number("frames", 0), made = 0;
            if (frames < 1 || action.Children.Count == 0)
                throw action.Fault("an action needs its length in frames, and an event");
            Element data = Record(nameof(ActionData), null, action), line = Record("Record", "_actionLine", action);
            data.Children.Add(line);
            line.Attributes["_lengthInFrame"] = Text(frames);
            foreach (IGrouping<int, Element> moment in action.Children.GroupBy(static each => (int)each.Take("at", 0))
                .OrderBy(static each => each.Key))
            {
                if (moment.Key < 0 || moment.Key > frames)
                    throw moment.First().Fault($"frame {moment.Key} is outside the action's {frames}");
                Element key = Record("Record", nameof(ActionLine.ListKey) + "[]", action);
                key.Attributes[nameof(ActionKey.BeginInFrame)] = Text(moment.Key);
                foreach (Element happening in moment)
                {
                    if (happening.Children.Count > 0)
                        happening.Attributes["name"] = AddPrefab(happening.Children[0], $"{name}_{++made}");
                    key.Children.Add(ReadEvent(happening, models));
                }
                line.Children.Add(key);
            }
            output.Add(ActionData.GetActionFilePath_resource(name), "data",
                TreeWriter.Write(TreeCompiler.Data(data, templates, Notes)));
            Notes.Give("timeline", name);
        }

        Element ReadEvent(Element source, string[] models)
        {
            if (!Enum.TryParse(source.Name, out ActionEventType type) || ActionKey.CreateEvent(type) is not { } kind)
                throw source.Fault($"<{source.Name}> is no event: {string.Join(", ", Words.Keys)}");
            Element record = Record(kind.GetType().Name, "_listEvent[]", source);
            Dictionary<string, string[]> words = Words[type].Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(static word => word.Split('=', ':')).ToDictionary(static word => word[0]);
            foreach ((string attribute, string text) in source.Attributes)
            {
                if (!words.TryGetValue(attribute, out string[]? word))
                    throw source.Fault($"<{source.Name}> has no {attribute}: {string.Join(", ", words.Keys)}");
                record.Attributes[word[1]] = (attribute, type) switch
                {
                    ("ends", _) when text != "action" => throw source.Fault("only ends=\"action\" can be said"),
                    ("ends", ActionEventType.Buff) => "true",
                    ("ends", _) => nameof(EnumEffectEndCondition.AttackStatus),
                    ("type", _) when Enum.TryParse(text, out DCombatDefine.BuffType buff) => Text((int)buff),
                    _ => text,
                };
                if (attribute == "float")
                    record.Attributes[nameof(ActionEvent_checkState.CheckType)] = nameof(EnumCheckType.Float);
                if (word is [_, _, string wanted]) Want(wanted, text, models, source);
            }
            return record;
        }

        void Want(string kind, string text, string[] models, Element at)
        {
            if (kind == "clip")
                foreach (string model in models) Notes.Want(kind, $"{text} of the model {model}", at);
            else if (kind == "asset" || kind == "timeline") Notes.Want(kind, text.TrimStart('#'), at);
            else
                foreach (string id in text.Split('|', ActionEvent_inputRecorder.SPLITE_CHAR))
                    if (id != "0") Notes.Want(kind, id.TrimStart('-'), at);
        }

        static Element Record(string type, string? field, Element at)
        {
            var record = new Element(type, at.File, at.Line);
            if (field is not null) record.Attributes["field"] = field;
            return record;
        }

        static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
    }
}
