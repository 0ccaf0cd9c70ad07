// A soft round shadow on the ground.
queue 2600
blend alpha
depth test
color _Color 0.1 0.12 0.28 0.42
--- both
VARYING vec2 uv;
--- vertex
void main() {
    gl_Position = OnScreen(WorldPosition(_Position));
    // Over the ground that it lies on, not in it.
    gl_Position.z -= 0.0004 * gl_Position.w;
    uv = _Uv * 2.0 - 1.0;
}
--- fragment
void main() {
    float near = clamp(1.0 - dot(uv, uv), 0.0, 1.0);
    _Result = vec4(_Color.rgb, _Color.a * near * near * (1.0 - FogAmount()));
}
