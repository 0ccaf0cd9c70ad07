using Kazro.Protocol;
using Vector3 = System.Numerics.Vector3;

namespace Kazro.Client.World;

// One other player in view.
public sealed partial class CitySyncManager
{
    /// <summary>Farther off than this, in metres, a player is put where he should be.</summary>
    const float MAX_DIST = 1;

    public sealed class AoiPlayer(int userId)
    {
        /// <summary>Nearer than that two players stand inside each other.</summary>
        const float PlayersOverlap = 0.3f, MasterOverlap = 0.1f;
        const float OverlapAlpha = 0.3f, MasterAlpha = 0.1f;

        CommonModel.MatModifier? _mm;

        public int UserID => userId;
        /// <summary>None until his data has come.</summary>
        public Player? Player { get; set; }
        public bool Overlapped { get; set; }
        public bool OverlappedWithMaster { get; set; }
        public AOI_MOTION_TYPE MotionType { get; private set; }
        public Vector3 MotionDestPos { get; private set; }
        public Vector3 MotionDestDir { get; private set; }

        public bool HasPlayer => Player is { Disposed: false };
        /// <summary>The character with which he walks.</summary>
        public Character? Character => HasPlayer ? Player!.BuddySubSystem.Main?.BindChar.OrNull() : null;

        public void Take(AoiMotionData? motion)
        {
            if (motion is null) return;
            MotionType = motion.Type;
            MotionDestPos = ProtoToVector3(motion.CurPos);
            MotionDestDir = ProtoToVector3(motion.Dir);
        }

        public void Join(bool willShow)
        {
            if (Character is not { } character) return;
            character.Activate(true, ModelType.City);
            character.ShowModels(willShow);
            character.ActiveModel?.SetLayer(Layers.CharacterSpecial);
            ExecuteMotion();
        }

        public void Leave()
        {
            _mm = null;  // it goes with the model
            Character?.Deactivate(false);
        }

        public void Show(bool value) => Character?.ShowModels(value);

        /// <summary>Does what he was last seen to do.</summary>
        public void ExecuteMotion()
        {
            if (Character is not { ActiveModel: not null } character) return;
            bool isToPlace = MotionType is AOI_MOTION_TYPE.AoiWalkto or AOI_MOTION_TYPE.AoiRunto;
            if (character.Distance(MotionDestPos) > MAX_DIST)
            {
                Vector3 ahead = (isToPlace ? MotionDestDir - MotionDestPos : MotionDestDir) with { Y = 0 };
                character.SetLocation(MotionDestPos, ahead == Vector3.Zero ? character.Rotation : Rotations.Look(ahead));
            }
            switch (MotionType)
            {
                case AOI_MOTION_TYPE.AoiStop: character.Stop(); break;
                case AOI_MOTION_TYPE.AoiTurn: character.Turn(MotionDestDir, (int)SmoothType.Fast); break;
                case AOI_MOTION_TYPE.AoiWalkto: character.WalkTo(MotionDestDir, (int)SmoothType.Fast); break;
                case AOI_MOTION_TYPE.AoiWalk: character.Walk(MotionDestDir, (int)SmoothType.Fast); break;
                case AOI_MOTION_TYPE.AoiRunto: character.RunTo(MotionDestDir, (int)SmoothType.Faster); break;
                case AOI_MOTION_TYPE.AoiRun: character.Run(MotionDestDir, (int)SmoothType.Faster); break;
            }
        }

        public void CheckOverlap(AoiPlayer other)
        {
            if (Character is { ActiveModel: not null } own && other.Character is { ActiveModel: not null } theirs
                && own.Distance(theirs) < PlayersOverlap)
            {
                Overlapped = other.Overlapped = true;
            }
        }

        public void CheckOverlapWithMaster()
        {
            if (Character is { ActiveModel: not null } own && MasterCharacter is { ActiveModel: not null } master
                && own.Distance(master) < MasterOverlap)
            {
                Overlapped = OverlappedWithMaster = true;
            }
        }

        /// <summary>Keeps him on the ground, and transparent while he stands inside somebody.</summary>
        public void Update()
        {
            if (Character?.ActiveModel is not { } model) return;
            GLMisc.RectifyHeight(model);
            if (Overlapped) _mm ??= model.AddAllAlphaMatModifier(OverlappedWithMaster ? MasterAlpha : OverlapAlpha);
            else if (_mm is not null)
            {
                model.RemoveMatModifier(_mm);
                _mm = null;
            }
        }
    }
}
