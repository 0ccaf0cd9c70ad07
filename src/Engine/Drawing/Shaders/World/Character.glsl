// Characters: two soft steps of light, a rim against the sky, and an outline.
// The vertex colour's alpha is 1 for plain things and less for what shines by itself.
color _Color 1 1 1 1
color _RimColor 0.75 0.9 1 0.32
// Light that is added all over: the moment of a hit.
color _Flash 0 0 0 1
color _ShadeColor 0.8 0.73 0.86 1
vector _MainTex_ST 1 1 0 0
texture _MainTex white TEXTURED
next World/Outline
fades
--- both
VARYING vec3 albedo;
VARYING vec3 ambient;
VARYING vec3 normal;
VARYING vec3 toCamera;
VARYING float glow;
#ifdef TEXTURED
VARYING vec2 uv;
#endif
--- vertex
void main() {
    vec3 world = WorldPosition(_Position);
    gl_Position = OnScreen(world);
    normal = WorldNormal(_Normal);
    toCamera = ToCamera(world);
    albedo = _VertexColor.rgb * _Color.rgb;
    glow = 1.0 - _VertexColor.a;
    ambient = Ambient(vec3(0.0, 0.3, 0.0)) + PointLight(world, normal);
#ifdef TEXTURED
    uv = _Uv * _MainTex_ST.xy + _MainTex_ST.zw;
#endif
}
--- fragment
void main() {
    Fade(_Color.a);
    vec3 n = normalize(normal);
    vec3 color = albedo;
#ifdef TEXTURED
    color *= texture(_MainTex, uv).rgb;
#endif
    float facing = dot(n, _SunDirection.xyz);
    float lit = smoothstep(0.2, 0.3, facing);
    float rim = smoothstep(0.7, 0.9, 1.0 - dot(n, toCamera)) * (0.35 + 0.65 * lit) * (1.0 - 0.7 * color.g);
    // The shade keeps the light's strength and takes another tint: dark sides stay skin, cloth and hair.
    vec3 light = ambient + _SunColor.rgb * 0.82;
    // Within each step it still falls off a little, so that round things stay round.
    light *= mix(_ShadeColor.rgb * (0.88 + 0.2 * color), vec3(1.0), lit) * (0.91 + 0.12 * facing);
    color *= mix(light, vec3(1.5), glow);
    color += _RimColor.rgb * (_RimColor.a * rim) + _Flash.rgb;
    _Result = vec4(WithFog(color), 1.0);
}
