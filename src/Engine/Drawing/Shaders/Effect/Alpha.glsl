// Particles and strips of effects. Behind "AREA_ON" only what lies inside _Area shows: left, bottom, right, top in the world.
queue 3000
blend alpha
depth test
cull off
color _TintColor 1 1 1 1
color _Color 1 1 1 1
vector _MainTex_ST 1 1 0 0
vector _Area -1 -1 1 1
texture _MainTex white
switch AREA_ON
--- both
VARYING vec2 uv;
VARYING vec4 tint;
#ifdef AREA_ON
VARYING vec2 place;
#endif
--- vertex
void main() {
    vec3 world = WorldPosition(_Position);
    gl_Position = OnScreen(world);
    uv = _Uv * _MainTex_ST.xy + _MainTex_ST.zw;
    tint = _VertexColor * _TintColor * _Color;
#ifdef AREA_ON
    place = world.xy;
#endif
}
--- fragment
void main() {
    vec4 color = texture(_MainTex, uv) * tint;
#ifdef AREA_ON
    if (place.x < _Area.x || place.y < _Area.y || place.x > _Area.z || place.y > _Area.w) discard;
#endif
#ifdef ADDS
    color.a *= 1.0 - FogAmount();
#else
    color.rgb = WithFog(color.rgb);
#endif
    _Result = color;
}
