// A colour that comes in from the edges.
blend alpha
depth off
cull off
color _Color 0 0 0 1
number _Size 0.8
number _Smoothness 0.3
--- both
VARYING vec2 uv;
--- vertex
void main() { gl_Position = OverAll(uv); }
--- fragment
void main() {
    vec2 off = abs(uv - 0.5) * 2.0;
    off *= off;
    float away = sqrt(dot(off, off));
    _Result = vec4(_Color.rgb, _Color.a * 0.85 * smoothstep(_Size - _Smoothness, _Size + _Smoothness * 2.0, away));
}
