// A gradient from the fog's colour at the horizon, so that the distance fades into it.
queue 1000
depth test
cull off
color _Top 0.25 0.5 0.85 1
color _Bottom 0.5 0.55 0.62 1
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
    vec3 color = d.y > 0.0 ? mix(_FogColor.rgb, _Top.rgb, 1.0 - pow(1.0 - d.y, 2.5)) : mix(_FogColor.rgb, _Bottom.rgb, clamp(-d.y * 4.0, 0.0, 1.0));
    _Result = vec4(color, 1.0);
}
