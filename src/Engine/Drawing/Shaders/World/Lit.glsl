// Scenery: flat forms in their vertex colours, warm where the sun reaches and cool where it doesn't.
// The vertex colour's alpha is 1 for plain things and less for what shines by itself.
color _Color 1 1 1 1
// What lies on all that faces up, like snow.
color _Cover 1 1 1 0
vector _MainTex_ST 1 1 0 0
texture _MainTex white TEXTURED
fades
--- both
VARYING vec3 inShade;
VARYING vec3 bySun;
#ifdef TEXTURED
VARYING vec2 uv;
#endif
#ifdef SHADOWED
VARYING vec3 inShadowMap;
#endif
#ifdef WIND
VARYING float kept;
#endif
--- vertex
#ifdef WIND
// A tree or a post goes as a whole. The texture's place says where it stands; what is larger, such as a wall, has none.
float Kept(vec2 stand) {
    if (stand == vec2(0.0)) return -1.0;
    vec2 way = _LookedAt.xz - _CameraPlace.xz, to = stand - _CameraPlace.xz;
    float far = max(length(way), 0.01), along = dot(to, way) / far;
    float aside = length(to - way * clamp(along / far, 0.0, 1.0));
    return max(1.0 - _LookedAt.w, max(smoothstep(_Girth, _Girth * 1.5 + 0.5, aside), smoothstep(far - 0.8, far, along)));
}
#endif
void main() {
    vec3 world = WorldPosition(_Position);
#ifdef WIND
    vec2 gust = sin(_Time.x * vec2(1.3, 1.7) + world.xz * 0.35 + _Position.y) + 0.4 * sin(_Time.x * vec2(3.1, 2.7) + world.zx);
    world.xz += gust * _Wind * max(_Position.y - 0.8, 0.0);
    kept = Kept(_Uv);
#endif
    gl_Position = OnScreen(world);
    vec3 normal = WorldNormal(_Normal);
    vec3 color = mix(_VertexColor.rgb * _Color.rgb, _Cover.rgb, _Cover.a * smoothstep(0.5, 0.75, normal.y));
    vec3 glow = color * (1.0 - _VertexColor.a) * 1.5;
    color *= _VertexColor.a;
    inShade = color * (Ambient(normal) + PointLight(world, normal)) + glow;
    bySun = color * _SunColor.rgb * TwoStep(dot(normal, _SunDirection.xyz));
#ifdef TEXTURED
    uv = _Uv * _MainTex_ST.xy + _MainTex_ST.zw;
#endif
#ifdef SHADOWED
    inShadowMap = InShadowMap(world, normal);
#endif
}
--- fragment
#ifdef WIND
// A wall opens around what is looked at, and at the lens.
float Around() {
    float away = 1.0 / gl_FragCoord.w;
    vec2 aside = (gl_FragCoord.xy - _LookedAtOnScreen.xy) * _LookedAtOnScreen.w;
    float beside = smoothstep(16.0, 30.0, dot(aside, aside)), behind = smoothstep(-0.9, -0.4, away - _LookedAtOnScreen.z);
    return max(max(beside, behind), 0.12) * smoothstep(0.5, 1.5, away);
}
#endif

void main() {
#ifndef SEE_THROUGH
#ifdef WIND
    Fade(_Color.a * (kept < 0.0 ? Around() : kept));
#else
    Fade(_Color.a);
#endif
#endif
#ifdef SHADOWED
    vec3 color = inShade + bySun * Sunlit(inShadowMap);
#else
    vec3 color = inShade + bySun;
#endif
#ifdef TEXTURED
    color *= texture(_MainTex, uv).rgb;
#endif
    _Result = vec4(WithFog(color), _Color.a);
}
