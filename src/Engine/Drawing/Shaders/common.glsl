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
    mat4 _ShadowFrom;       // from the world to the shadow map, 0 to 1
    vec4 _ShadowShape;      // x: how far things are held off their surface
    vec4 _LookedAt;         // w: 1 when there is something
    vec4 _LookedAtOnScreen; // pixels, distance, metres of a pixel there
};

// The lights that shine on the layer of what is drawn.
layout(std140) uniform _Lights {
    vec4 _SunDirection;     // towards it
    vec4 _SunColor;
    vec4 _SkyLight;
    vec4 _GroundLight;
    vec4 _PointPlaces[4];   // w: 1 / range
    vec4 _PointColors[4];
};

#ifdef VERTEX

// What is drawn over something else must lie exactly on it.
invariant gl_Position;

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

#ifdef SIMPLE
// The two strongest bones, which come first.
vec4 _Row(int row) {
    ivec2 at = ivec2(_BoneIndices.xy) * 3 + row;
    return mix(_Bones[at.x], _Bones[at.y], _BoneWeights.y / max(_BoneWeights.x + _BoneWeights.y, 0.001));
}
#else
vec4 _Row(int row) {
    ivec4 at = ivec4(_BoneIndices) * 3 + row;
    return _Bones[at.x] * _BoneWeights.x + _Bones[at.y] * _BoneWeights.y + _Bones[at.z] * _BoneWeights.z + _Bones[at.w] * _BoneWeights.w;
}
#endif
#elif defined(MANY)
uniform vec4 _Place[192];
vec4 _Row(int row) { return _Place[gl_InstanceID * 3 + row]; }
#else
uniform vec4 _Place[3];
vec4 _Row(int row) { return _Place[row]; }
#endif

#ifdef STILL
vec3 WorldPosition(vec3 local) { return local; }
vec3 WorldNormal(vec3 local) { return local; }
#else
// The vertex in the world.
vec3 WorldPosition(vec3 local) {
    vec4 p = vec4(local, 1.0);
    return vec3(dot(_Row(0), p), dot(_Row(1), p), dot(_Row(2), p));
}

// Right for unevenly scaled meshes too.
vec3 WorldNormal(vec3 local) {
    vec3 x = _Row(0).xyz, y = _Row(1).xyz, z = _Row(2).xyz;
#if defined(SKINNED) && defined(SIMPLE)
    return normalize(vec3(dot(x, local), dot(y, local), dot(z, local)));
#endif
    return normalize(vec3(dot(cross(y, z), local), dot(cross(z, x), local), dot(cross(x, y), local)));
}
#endif

vec4 OnScreen(vec3 world) { return _ViewProjection * vec4(world, 1.0); }

// For shaders that draw over the whole target, without a mesh.
vec4 OverAll(out vec2 uv) {
    uv = vec2(22 >> gl_VertexID & 1, 52 >> gl_VertexID & 1);
    return vec4(uv * 2.0 - 1.0, 0.0, 1.0);
}

#else

out vec4 _Result;

#endif

// Light from everywhere: cool from above, warm from the ground.
vec3 Ambient(vec3 normal) { return mix(_GroundLight.rgb, _SkyLight.rgb, normal.y * 0.5 + 0.5); }

// Two steps with a soft edge between them; the lit side keeps a little of its roundness.
float TwoStep(float facing) { return smoothstep(-0.1, 0.2, facing) * (0.72 + 0.28 * max(facing, 0.0)); }

vec3 PointLight(vec3 world, vec3 normal) {
    vec3 sum = vec3(0.0);
#ifndef SIMPLE
    for (int i = 0; i < 4; i++) {
        vec3 to = _PointPlaces[i].xyz - world;
        float away = length(to);
        float near = clamp(1.0 - away * _PointPlaces[i].w, 0.0, 1.0);
        sum += _PointColors[i].rgb * (near * near * (0.4 + 0.6 * clamp(dot(normal, to / max(away, 0.001)), 0.0, 1.0)));
    }
#endif
    return sum;
}

vec3 ToCamera(vec3 world) {
    return mix(normalize(_CameraPlace.xyz - world), -_CameraForward.xyz, _CameraPlace.w);
}

#ifdef FRAGMENT

// What the target held before transparent things came, for shaders that say "needs picture".
uniform sampler2D _Picture;

// 0 for none, 1 for nothing but fog.
float FogAmount() {
    float d = 1.0 / gl_FragCoord.w;
    return _FogColor.w * max(clamp(_FogShape.x * d + _FogShape.y, 0.0, 1.0), 1.0 - exp2(-d * (_FogShape.z + _FogShape.w * d)));
}

#ifdef FADED
// Leaves out dots in place of blending: a fading figure needs no order and hides its own inside.
void Fade(float alpha) {
    ivec2 at = ivec2(gl_FragCoord.xy) & 3;
    const float turns[16] = float[](0.0, 8.0, 2.0, 10.0, 12.0, 4.0, 14.0, 6.0, 3.0, 11.0, 1.0, 9.0, 15.0, 7.0, 13.0, 5.0);
    if (alpha * 16.0 < turns[at.y * 4 + at.x] + 0.5) discard;
}
#else
#define Fade(alpha)
#endif

vec3 WithFog(vec3 color) { return mix(color, _FogColor.rgb, FogAmount()); }

#endif

#ifdef SHADOWED

#ifdef VERTEX
// A little off the surface, so that it doesn't shade itself.
vec3 InShadowMap(vec3 world, vec3 normal) { return (_ShadowFrom * vec4(world + normal * _ShadowShape.x, 1.0)).xyz; }
#else
uniform sampler2DShadow _ShadowMap;

// 1 in the sun, less in a shadow; beyond the map all is in the sun.
float Sunlit(vec3 place) {
    vec2 edge = abs(place.xy - 0.5) * 2.0;
    float inside = clamp((1.0 - max(edge.x, edge.y)) * 8.0, 0.0, 1.0);
#ifdef SIMPLE
    float lit = texture(_ShadowMap, place);
#else
    // Many looks, fewer towards the outside, hide the map's steps along the edge.
    vec2 d = 1.4 / vec2(textureSize(_ShadowMap, 0));
    float lit = 0.0;
    for (int y = -1; y <= 1; y++)
        for (int x = -1; x <= 1; x++)
            lit += texture(_ShadowMap, place + vec3(d * vec2(x, y), 0.0)) * float((2 - abs(x)) * (2 - abs(y)));
    lit *= 0.0625;
#endif
    return mix(1.0, lit, inside);
}
#endif

#endif
