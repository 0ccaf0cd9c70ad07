// What every shader can use; put before its own text.

layout(std140) uniform _Camera {
    mat4 _ViewProjection;
    mat4 _FromScreen;       // from clip space to a direction in the world
    vec4 _CameraPlace;      // w: 1 when it sees without perspective
    vec4 _CameraForward;
    vec4 _Time;             // x: game seconds; y: real seconds
    vec4 _TargetSize;       // width, height, 1 / width, 1 / height
    vec4 _FogColor;         // w: strength
    vec4 _FogShape;         // linear slope and start, exponential, exponential squared
    vec4 _SunPlace;         // towards the sun; w: 1 when there is one
    vec4 _SunGlow;
};

#ifdef VERTEX

layout(location = 0) in vec3 _Position;
layout(location = 1) in vec3 _Normal;
layout(location = 2) in vec2 _Uv;
layout(location = 3) in vec4 _PackedColor;
layout(location = 6) in vec3 _SmoothNormal;

#define _VertexColor _PackedColor.wzyx

#ifdef SKINNED
layout(location = 4) in vec4 _BoneIndices;
layout(location = 5) in vec4 _BoneWeights;
layout(std140) uniform _Skeleton { vec4 _Bones[288]; };

vec4 _Row(int row) {
    ivec4 at = ivec4(_BoneIndices) * 3 + row;
    return _Bones[at.x] * _BoneWeights.x + _Bones[at.y] * _BoneWeights.y + _Bones[at.z] * _BoneWeights.z + _Bones[at.w] * _BoneWeights.w;
}
#else
uniform vec4 _Place[192];
vec4 _Row(int row) { return _Place[gl_InstanceID * 3 + row]; }
#endif

// The vertex in the world.
vec3 WorldPosition(vec3 local) {
    vec4 p = vec4(local, 1.0);
    return vec3(dot(_Row(0), p), dot(_Row(1), p), dot(_Row(2), p));
}

// Right for unevenly scaled meshes too.
vec3 WorldNormal(vec3 local) {
    vec3 x = _Row(0).xyz, y = _Row(1).xyz, z = _Row(2).xyz;
    return normalize(vec3(dot(cross(y, z), local), dot(cross(z, x), local), dot(cross(x, y), local)));
}

vec4 OnScreen(vec3 world) { return _ViewProjection * vec4(world, 1.0); }

// For shaders that draw over the whole target, without a mesh.
vec4 OverAll(out vec2 uv) {
    uv = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2);
    return vec4(uv * 2.0 - 1.0, 0.0, 1.0);
}

#else

out vec4 _Result;

#endif

vec3 ToCamera(vec3 world) {
    return mix(normalize(_CameraPlace.xyz - world), -_CameraForward.xyz, _CameraPlace.w);
}

// 0 for none, 1 for nothing but fog.
float FogAmount(vec3 world) {
    float d = distance(world, _CameraPlace.xyz);
    float linear = clamp(_FogShape.x * d + _FogShape.y, 0.0, 1.0);
    return _FogColor.w * max(linear, 1.0 - exp2(-d * (_FogShape.z + _FogShape.w * d)));
}

vec3 WithFog(vec3 color, vec3 world) { return mix(color, _FogColor.rgb, FogAmount(world)); }
