// Pictures and glyphs of the interface, tinted by the vertex colour. Behind "AREA_ON" only what lies inside _Area shows:
// left, bottom, right, top in the world; _AreaSoft fades it out over that width and height.
queue 3000
blend alpha
cull off
depth test
color _Color 1 1 1 1
vector _Area -1 -1 1 1
vector _AreaSoft 0 0 0 0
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
    uv = _Uv;
    tint = _VertexColor * _Color;
#ifdef AREA_ON
    place = world.xy;
#endif
}
--- fragment
void main() {
    vec4 color = texture(_MainTex, uv) * tint;
#ifdef GRAY
    color.rgb = vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114)));
#endif
#ifdef AREA_ON
    vec2 inside = min(place - _Area.xy, _Area.zw - place);
    vec2 shown = clamp(inside / max(_AreaSoft.xy, vec2(1e-5)), 0.0, 1.0);
    color.a *= shown.x * shown.y;
#endif
#ifdef RENDERED
    color.rgb *= tint.a;
#endif
#ifdef SOFT_SIDES
    color *= clamp(min(uv.x, 1.0 - uv.x) * 20.0, 0.0, 1.0);
#endif
    _Result = color;
}
