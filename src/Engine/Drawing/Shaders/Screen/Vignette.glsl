// A colour that grows towards the edges of the picture.
blend alpha
depth off
cull off
color _Color 0 0 0 1
number _Size 0.8
number _Smoothness 0.2
--- both
VARYING vec2 uv;
--- vertex
void main() { gl_Position = OverAll(uv); }
--- fragment
void main()
{
    vec2 way = uv * 2.0 - 1.0;
    way *= way;
    float outside = sqrt(length(way));
    _Result = vec4(_Color.rgb, _Color.a * 0.5 * smoothstep(_Size - _Smoothness * 0.5, _Size + _Smoothness * 2.0, outside));
}
