namespace Kazro.Client.Presentation;

// Hair, skirts and straps: chains of bones that lag behind the body's movement and swing back.
public partial class CommonModel
{
    [Authored]
    public sealed class CharacterBoneAux
    {
        public Transform? node;
        public float drag = 50;
        public float angelDrag = 50;
    }

    sealed class SwingBoneContext
    {
        /// <summary>
        /// Seconds; in a shorter step the body stands still, since a hit stops it, and so does what hangs on it.
        /// </summary>
        const float LeastStep = 0.006f;

        readonly Transform _node;
        readonly float _drag, _angelDrag;
        readonly SwingBoneContext[] _children;
        Vector3 _lastPos;
        Quaternion _lastRot = Quaternion.Identity;
        Quaternion? _shown;

        public SwingBoneContext(Transform node, float drag, float angelDrag)
        {
            (_node, _drag, _angelDrag) = (node, drag, angelDrag);
            _children = [.. node.Children.Select(child => new SwingBoneContext(child, drag, angelDrag))];
        }

        public void Step(float deltaTime)
        {
            // Otherwise it would hang behind by the whole last step, and legs would come through a coat.
            if (deltaTime < LeastStep && _shown is { } shown) _node.LocalRotation = shown;
            else Swing(deltaTime);
            _shown = _node.LocalRotation;
            foreach (SwingBoneContext child in _children) child.Step(deltaTime);
        }

        void Swing(float deltaTime)
        {
            if (_lastRot != Quaternion.Identity) _node.Rotation = Mix(_lastRot, _node.Rotation, _angelDrag * deltaTime * 0.5f);
            Quaternion now = _node.Rotation;
            Vector3 pos = _node.Position;
            if (_lastRot != now)
            {
                if (_lastPos != Vector3.Zero && _lastPos != pos && _node.Parent is { } parent)
                {
                    // Back to where it was a moment ago, and from there a part of the way.
                    _lastRot = Exact.Multiply(Between(pos - parent.Position, _lastPos - parent.Position), now);
                    _node.Rotation = Mix(_lastRot, now, _drag * deltaTime * 0.5f);
                }
                else _lastRot = now;
            }
            _lastPos = pos;
        }

        static Quaternion Mix(Quaternion a, Quaternion b, float t)
        {
            t = Math.Clamp(t, 0, 1);
            float side = a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W < 0 ? -t : t;
            return Exact.Normalize(new Quaternion(a.X * (1 - t) + b.X * side, a.Y * (1 - t) + b.Y * side,
                a.Z * (1 - t) + b.Z * side, a.W * (1 - t) + b.W * side));
        }

        /// <summary>The shortest turn from one direction to another.</summary>
        static Quaternion Between(Vector3 a, Vector3 b)
        {
            (a, b) = (Exact.Normalize(a), Exact.Normalize(b));
            Vector3 axis = Exact.Cross(a, b);
            float w = 1 + Exact.Dot(a, b);
            return w < 1e-6f ? Quaternion.Identity : Exact.Normalize(new Quaternion(axis.X, axis.Y, axis.Z, w));
        }
    }

    public CharacterBoneAux[] boneAuxData = [];

    readonly List<SwingBoneContext> _swingBones = [];

    public bool EnableSwingBones { get; set; }

    void ResetSwingBones()
    {
        _swingBones.Clear();
        foreach (CharacterBoneAux aux in boneAuxData)
            if (aux.node != null) _swingBones.Add(new SwingBoneContext(aux.node!, aux.drag, aux.angelDrag));
        EnableSwingBones = true;
    }

    void StepSwingBones(float deltaTime)
    {
        if (!EnableSwingBones) return;
        foreach (SwingBoneContext bone in _swingBones) bone.Step(deltaTime);
    }
}
