// Still water: a mirrored picture of the world where a mirror camera gives one, else the sky, broken by slow ripples.
queue 2400
color _Color 0.1 0.42 0.52 1
color _Shallow 0.3 0.72 0.76 1
number _Ripple 0.22
texture _MainTex white MIRRORED
--- both
VARYING vec3 world;
--- vertex
void main() {
    world = WorldPosition(_Position);
    gl_Position = OnScreen(world);
}
--- fragment
void main() {
    vec3 toCamera = ToCamera(world);
#ifdef SIMPLE
    vec2 wave = vec2(0.0);
#else
    vec2 p = world.xz;
    vec2 wave = sin(p * 1.3 + p.yx * 0.7 + _Time.x * vec2(0.9, 1.1)) + 0.6 * sin(p.yx * 2.9 - p * 1.1 + _Time.x * vec2(-1.3, 1.6));
#endif
    float steep = clamp(toCamera.y + wave.x * 0.03, 0.0, 1.0);
    float mirrored = 0.25 + 0.65 * (1.0 - steep) * (1.0 - steep);
    vec3 deep = mix(_Color.rgb, _Shallow.rgb, 0.3 + 0.12 * (wave.x + wave.y));
#ifdef MIRRORED
    // As large as a ripple of that many metres looks from here; more would tear the picture into swirls.
    vec2 at = gl_FragCoord.xy * _TargetSize.zw + wave * vec2(0.6, toCamera.y) * (_Ripple * gl_FragCoord.w);
    vec3 sky = texture(_MainTex, at).rgb;
#else
    vec3 sky = _FogColor.rgb * vec3(0.72, 0.86, 1.0);
#endif
    vec3 color = mix(deep, sky, mirrored);
    // Bands of light where a ripple turns to the sun.
    color += _SunGlow.rgb * 0.25 * smoothstep(1.25, 1.4, wave.x * 0.7 + wave.y * 0.6);
    _Result = vec4(WithFog(color), 1.0);
}
