// A colour that comes in from the edges.
blend alpha
depth off
cull off
color _Color 0 0 0 1
number _Size 0.5
number _Smoothness 0.3
--- both
VARYING vec2 uv;
--- vertex
void main() { gl_Position = OverAll(uv); }
--- fragment
void main() {
    vec2 out_ = abs(uv - 0.5) * 2.0;
    float away = length(out_ * out_) * 0.72;
    float edge = 1.0 - _Size * 0.5;
    _Result = vec4(_Color.rgb, _Color.a * smoothstep(edge - _Smoothness, edge + _Smoothness, away));
}
