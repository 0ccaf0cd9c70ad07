// Lays a smaller, blurred picture over a larger one as light.
like Screen/Blur
blend add
number _Glow 1
--- fragment
void main() {
    vec2 d = _MainTex_Size.xy * _Distance;
    vec3 sum = texture(_MainTex, uv + d).rgb + texture(_MainTex, uv - d).rgb + texture(_MainTex, uv + vec2(d.x, -d.y)).rgb + texture(_MainTex, uv + vec2(-d.x, d.y)).rgb;
    _Result = vec4(sum * (0.25 * _Glow), 1.0);
}
