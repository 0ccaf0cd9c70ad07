// Air that trembles: bends what is behind it by the red and green of its texture.
queue 3100
detail 100
needs picture
blend alpha
depth test
cull off
color _TintColor 1 1 1 1
number _Strength 0.03
vector _MainTex_ST 1 1 0 0
texture _MainTex gray
--- both
VARYING vec2 uv;
VARYING vec4 tint;
--- vertex
void main() {
    gl_Position = OnScreen(WorldPosition(_Position));
    uv = _Uv * _MainTex_ST.xy + _MainTex_ST.zw;
    tint = _VertexColor * _TintColor;
}
--- fragment
void main() {
    vec4 bend = texture(_MainTex, uv);
    vec2 at = gl_FragCoord.xy * _TargetSize.zw + (bend.rg - 0.5) * _Strength * tint.a;
    _Result = vec4(texture(_Picture, at).rgb * tint.rgb, bend.a * tint.a);
}
