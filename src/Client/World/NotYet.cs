namespace Kazro.Client.World;

// What characters and worlds will have of their own.
static class NotYet
{
    extension(GLMisc) { public static bool GetTerrainHeight(Vector3 pos, out float height) { height = 0; return false; } }
    extension(DCombater o) { public void RequestStop() { } public void ShutdownCombat() { } public void StartCombat() { } }
    extension(WorldTargetInput o) { public void ShowVirtualInput(bool show) { } }
    extension(CharacterManager o)
    {
        public List<Character> GetCharactersByID(int id) => [];
        public Character? GetCharacter(uint serial) => null;
        public Character? CreateCharacter(int id) => null;
    }
    extension(Character o)
    {
        public CommonModel? ActiveModel => null;
        public GameData_Model? ActiveModelData => null;
        public uint RemoteSerial => 0;
        public void Rotate(Vector3 euler, int smooth) { }
        public void Face(Vector3 position, int smooth) { }
        public void RunTo(Vector3 dest, int smooth) { }
        public void WalkTo(Vector3 dest, int smooth) { }
    }
    extension(WorldSceneMgr o)
    {
        public WorldMarkerArray? CurrentWorldMarkerArray => null;
        public Light? CurrentWorldActiveLight => null;
        public void AddWorldSwitchEffect(float time) { }
    }
    extension(WorldCameraCradle o)
    {
        public Transform? CameraCradle => null;
        public void ChangeRouter(int index, float pos, float rot) { }
        public bool IsCameraStill(float time) => true;
    }
    extension(CityNPCManager o)
    {
        public CommonModel? GetNearestNpcByModelID(int id, Vector3 center) => null;
        public CommonModel? GetNpcModelByModelID(int id) => null;
        public void RemoveNpcByModelID(int id) { }
    }
    extension(CityNPC o) { public void SetPatrolPoints(List<Vector3> points) { } }
}
public sealed class DCombatManager : IDisposable { public DCombater? GetValidCombater(Character? character) => null; public void Dispose() { } }
public sealed class CityJoystickControl : Component { public void SetSprite_A(string sprite) { } }
