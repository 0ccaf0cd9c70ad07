// What is bright enough to shine over its edge.
like Screen/Blur
number _Threshold 0.9
--- fragment
void main() {
    vec2 d = _MainTex_Size.xy * _Distance;
    vec3 color = (texture(_MainTex, uv + d) + texture(_MainTex, uv - d) + texture(_MainTex, uv + vec2(d.x, -d.y)) + texture(_MainTex, uv + vec2(-d.x, d.y))).rgb * 0.25;
    float most = max(color.r, max(color.g, color.b));
    float least = min(color.r, min(color.g, color.b));
    // White walls in the sun stay calm; coloured light glows.
    _Result = vec4(color * smoothstep(_Threshold, _Threshold + 0.3, most + (most - least) * 0.25), 1.0);
}
