// Scenery: flat forms in their vertex colours under a warm light and cool shadow.
color _Color 1 1 1 1
vector _MainTex_ST 1 1 0 0
texture _MainTex white TEXTURED
--- both
VARYING vec3 world;
VARYING vec4 shade;
VARYING vec2 uv;
--- vertex
void main() {
    world = WorldPosition(_Position);
    gl_Position = OnScreen(world);
    vec3 normal = WorldNormal(_Normal);
    float light = 0.5 + 0.5 * dot(normal, normalize(vec3(0.4, 0.8, -0.4)));
    shade = _VertexColor * _Color * vec4(vec3(light), 1.0);
    uv = _Uv * _MainTex_ST.xy + _MainTex_ST.zw;
}
--- fragment
void main() {
    vec4 color = shade;
#ifdef TEXTURED
    color *= texture(_MainTex, uv);
#endif
    _Result = vec4(WithFog(color.rgb, world), color.a);
}
