// Dark bars above and below, as wide films have them.
blend alpha
depth off
cull off
color _Color 0 0 0 1
number _Height 0.12
--- both
VARYING vec2 uv;
--- vertex
void main() { gl_Position = OverAll(uv); }
--- fragment
void main() {
    if (abs(uv.y - 0.5) < 0.5 - _Height) discard;
    _Result = _Color;
}
