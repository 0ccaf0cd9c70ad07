/*
 * Builds the element tree of one figure from its rig, proportions, clips and props. Make sets up
 * the outer node with what moves it and what it collides with, then the appearance node, which
 * AddBones fills with nested nodes for bones, points and the props held there. Places come from
 * Proportions in the model's space and are written relative to the parent node. The skeleton is
 * listed in the rig's bone order, the order in which Motion bakes its turns.
 */
using System.Globalization;
using System.Numerics;
using System.Text;

namespace Kazro.ContentTool;

/// <summary>Writes a model's objects as an author would: bones, points, what moves it, draws it and is hit.</summary>
sealed class ModelTree(Element root, Rig rig, Proportions proportions, string[] motions, List<Motion> travelling,
    List<(string Name, Element Source)> props,
    string data, int variant, string standing)
{
    /// <summary>
    /// The variant number indexes this list, so the order matters. The first name is also what the
    /// other variants fall back on.
    /// </summary>
    public static readonly string[] Places = ["on", "city", "show"];

    public Element Make()
    {
        Element model = New("Node", ("layer", "Character0"));
        Element common = New("CommonModel", ("appearance", "appearance"));
        foreach ((string name, string value) in root.Attributes) common.Attributes[name] = value;
        if (rig.Find("hips") >= 0) common.Attributes["rootBones"] = "hips";
        model.Children.Add(common);
        foreach (Motion motion in travelling) common.Children.Add(Way(motion));
        AddSwinging(common);
        common.Children.Add(New("Record", ("field", "rendererAuxData[]"), ("matName", "Character"),
            ("colorNames", "_Color|_RimColor|_Flash"), ("colors", "#FFFFFF|#BFE6FF73|#000000")));

        // The capsule follows the overall size only, not the stretch of single bones. Its centre
        // lies at half its height, so it starts at the ground: height 1.8 at size 0.5 gives 0.9,
        // centred at 0.45.
        float size = proportions.Size;
        if (rig.Radius > 0)
        {
            model.Children.Add(New("CapsuleController", ("radius", Text(rig.Radius * size)), ("height", Text(rig.Height * size)),
                ("center", Text(new Vector3(0, rig.Height * size / 2, 0)))));
        }

        Element appearance = New("Node", ("name", "appearance"));
        string bones = string.Join('|', rig.Bones.Select(static bone => bone.Name));
        appearance.Children.Add(New("AnimationPlayer",
            ("clips", string.Join('|', motions.Select(static set => "Animation/" + set))), ("defaultClip", standing),
            ("bones", bones), ("stature", Text(proportions.Stature)), ("on", "false")));
        appearance.Children.Add(New("SkinnedRenderer", ("mesh", data + "body"), ("farMesh", data + "far"),
            ("materials", "Material/Character"), ("skeleton", bones)));
        AddBones(appearance, -1);
        model.Children.Add(appearance);
        foreach (Element extra in root.Children.Where(static child => child.Name == "Objects"))
            model.Children.AddRange(extra.Children);
        return model;
    }

    void AddBones(Element parent, int bone)
    {
        // Both places include the lift and the size, so their difference is the step from parent
        // to child: heights of 1.0 and 1.2 give 0.2. Under the model itself nothing is taken off,
        // so the topmost bones keep the lift.
        Vector3 around = bone < 0 ? Vector3.Zero : proportions.Of(bone);
        for (int i = 0; i < rig.Bones.Count; i++)
        {
            if (rig.Bones[i].Parent != bone) continue;
            Element child = New("Node", ("name", rig.Bones[i].Name), ("pos", Text(proportions.Of(i) - around)));
            AddBones(child, i);
            parent.Children.Add(child);
        }
        foreach (Rig.Point point in rig.Points.Where(point => point.Bone == bone))
        {
            Element node = New("Node", ("name", point.Name), ("pos", Text(proportions.Move(point.Place, bone) - around)),
                ("rot", Text(point.Angles)));
            if (point.Radius > 0)
            {
                node.Children.Add(New("CapsuleCollider", ("radius", Text(point.Radius * proportions.Size)),
                    ("height", Text(point.Height * proportions.Size))));
            }
            // A prop is added where its chosen place equals this point's name; one that matches no
            // point is left out without a fault.
            foreach ((string name, Element source) in props)
            {
                // Where it is in this variant: "on" counts where nothing else is said, "none" leaves it out.
                string? at = source[Places[variant]] ?? source["on"];
                if (at != point.Name) continue;
                Element prop = New("Node", ("name", name));
                foreach (string placing in (string[])["pos", "rot", "scale"])
                    if (source[(variant == 0 || source[Places[variant]] is null ? "" : Places[variant] + ".")
                        + placing] is { } given)
                    {
                        // With a place of its own, variant 1 reads city.pos and ignores a plain
                        // pos; without one it shares the place and the plain values of "on". What
                        // isn't given gets no attribute.
                        prop.Attributes[placing] = given;
                    }
                prop.Children.Add(New("MeshRenderer", ("mesh", data + name), ("materials", "Material/Character"),
                    ("receivesShadow", "false")));
                node.Children.Add(prop);
            }
            parent.Children.Add(node);
        }
    }

    void AddSwinging(Element common)
    {
        foreach (Rig.Bone bone in rig.Bones)
            if (bone.Drag > 0)
            {
                common.Children.Add(New("Record", ("field", "boneAuxData[]"), ("node", bone.Name), ("drag", Text(bone.Drag)),
                    ("angelDrag", Text(bone.AngleDrag))));
            }
    }

    /// <summary>The hips' way over the ground in a movement that carries the model along.</summary>
    Element Way(Motion motion)
    {
        // Each curve is the word "line" and then pairs of time and distance. Stature scales the
        // distance: at 1.2 a way of 1 becomes 1.2, so higher hips cover more ground in the same
        // time.
        StringBuilder x = new("line"), z = new("line");
        foreach ((Vector2 at, float time) in motion.Way())
        {
            x.Append(CultureInfo.InvariantCulture, $" {time:G7},{at.X * proportions.Stature:G7}");
            z.Append(CultureInfo.InvariantCulture, $" {time:G7},{at.Y * proportions.Stature:G7}");
        }
        return New("Record", ("field", "actionAuxData[]"), ("actionName", motion.Name), ("rootMotion", "true"),
            ("rootCurveX", x.ToString()), ("rootCurveZ", z.ToString()));
    }

    Element New(string name, params (string Name, string Value)[] attributes)
    {
        var element = new Element(name, root.File, root.Line);
        foreach ((string attribute, string value) in attributes) element.Attributes[attribute] = value;
        return element;
    }

    /// <summary>
    /// Commas part the numbers of a vector, so the decimal sign has to be a point in every culture.
    /// </summary>
    static string Text(float number) => number.ToString("G7", CultureInfo.InvariantCulture);
    static string Text(Vector3 v) => $"{Text(v.X)},{Text(v.Y)},{Text(v.Z)}";
}
