// Still water: a mirrored picture of the world where a mirror camera gives one, else the sky and a made-up shore, broken by slow ripples.
queue 2400
color _Color 0.1 0.42 0.52 1
color _Shallow 0.3 0.72 0.76 1
number _Ripple 0.22
// How far from the middle of the world a ring of houses stands; 0 for none.
number _Shore 0
texture _MainTex white MIRRORED
--- both
VARYING vec3 world;
--- vertex
void main() {
    world = WorldPosition(_Position);
    gl_Position = OnScreen(world);
}
--- fragment
// What a ray from the water meets: houses with roofs and lit windows, towers behind them, or the sky.
vec3 Shore(vec3 ray) {
    vec3 sky = _FogColor.rgb * mix(vec3(0.95, 0.98, 1.0), vec3(0.4, 0.62, 0.95), min(ray.y * 1.6, 1.0));
    if (_Shore == 0.0) return sky;
    float level = length(ray.xz), along = dot(world.xz, ray.xz) / level;
    float far = sqrt(max(along * along + _Shore * _Shore - dot(world.xz, world.xz), 0.0)) - along;
    vec3 met = world + ray * (far / level);
    float around = atan(met.x, met.z) * 4.775 + 0.5, across = abs(fract(around) - 0.5), own = fract(floor(around) * 0.618);
    vec3 light = _SkyLight.rgb + _SunColor.rgb * (0.2 + 0.6 * own);
    if (met.y < 7.4 && across < 0.44) {
        bool window = fract(met.y * 0.27) > 0.45 && abs(across - 0.18) < 0.11;
        return !window ? vec3(0.98, 0.94, 0.88) * light : met.y < 3.7 ? vec3(1.0, 0.86, 0.6) : vec3(0.3, 0.5, 0.7) * light;
    }
    if (met.y < 11.0 - across * 7.0 && across < 0.47) return mix(vec3(0.95, 0.45, 0.35), vec3(0.25, 0.58, 0.7), step(0.5, own)) * light;
    if (met.y < own * 44.0 - 14.0 && across < 0.36) return mix(vec3(0.92, 0.94, 1.0), vec3(0.36, 0.62, 0.78), step(0.5, fract(met.y * 0.45))) * light;
    return sky;
}

void main() {
    vec3 toCamera = ToCamera(world);
    vec2 p = world.xz;
    vec2 wave = sin(p * 1.3 + p.yx * 0.7 + _Time.x * vec2(0.9, 1.1));
#ifndef SIMPLE
    wave += 0.6 * sin(p.yx * 2.9 - p * 1.1 + _Time.x * vec2(-1.3, 1.6));
#endif
    float steep = clamp(toCamera.y + wave.x * 0.03, 0.0, 1.0);
    float mirrored = 0.08 + 0.5 * (1.0 - steep) * (1.0 - steep);
    vec3 deep = mix(_Color.rgb, _Shallow.rgb, 0.3 + 0.12 * (wave.x + wave.y));
#ifdef MIRRORED
    // As large as a ripple of that many metres looks from here; more would tear the picture into swirls.
    vec2 at = gl_FragCoord.xy * _TargetSize.zw + wave * vec2(0.6, toCamera.y) * (0.4 * _Ripple * gl_FragCoord.w);
    // Small ripples smear it up and down: sharp lines would look tangled.
    vec3 sky = vec3(0.0);
    for (int i = -4; i <= 4; i++) sky += texture(_MainTex, at + vec2(0.001, 0.0045) * float(i)).rgb * float(5 - abs(i));
    sky *= 0.04;
#else
    vec3 sky = Shore(toCamera * vec3(-1.0, 1.0, -1.0) + wave.xyy * 0.014);
#endif
    vec3 color = mix(deep, sky, mirrored);
    // Bands of light where a ripple turns to the sun.
    color += _SunGlow.rgb * 0.15 * smoothstep(1.45, 1.52, wave.x * 0.7 + wave.y * 0.6);
    _Result = vec4(WithFog(color), 1.0);
}
