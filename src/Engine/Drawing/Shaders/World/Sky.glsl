// A gradient from the fog's colour at the horizon, so that the distance fades into it, with a glow around the sun.
queue 1000
depth test
cull off
color _Top 0.2 0.46 0.86 1
color _Bottom 0.62 0.7 0.78 1
number _Stars 0
--- both
VARYING vec3 direction;
--- vertex
void main() {
    vec2 uv;
    gl_Position = OverAll(uv);
    gl_Position.z = gl_Position.w;
    direction = (_FromScreen * vec4(gl_Position.xy, 1.0, 1.0)).xyz;
}
--- fragment
void main() {
    vec3 d = normalize(direction);
    float low = 1.0 - clamp(d.y, 0.0, 1.0);
    vec3 color = mix(_Top.rgb, _FogColor.rgb, low * low * low);
    color = mix(color, _Bottom.rgb, clamp(-d.y * 4.0, 0.0, 1.0));
    float sun = max(dot(d, _SunPlace.xyz), 0.0) * _SunPlace.w;
    float wide = sun * sun * sun * sun;
    color += _SunGlow.rgb * (0.18 * wide + 0.5 * smoothstep(0.9985, 0.9992, sun));
    if (_Stars > 0.0) {
        vec3 at = d * 64.0, cell = floor(at);
        float own = fract(sin(dot(cell, vec3(12.99, 78.23, 37.72))) * 43758.55);
        color += _Stars * step(0.94, own) * (1.0 - low * low) * smoothstep(0.08 + 3.0 * (own - 0.94), 0.0, length(at - cell - 0.5));
    }
    _Result = vec4(color, 1.0);
}
