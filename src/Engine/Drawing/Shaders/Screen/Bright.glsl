// What is bright enough to shine over its edge.
like Screen/Blur
number _Threshold 1
number _Glow 1
--- fragment
void main() {
    vec2 d = _MainTex_Size.xy * _Distance;
    vec3 color = (texture(_MainTex, uv + d) + texture(_MainTex, uv - d) + texture(_MainTex, uv + vec2(d.x, -d.y)) + texture(_MainTex, uv + vec2(-d.x, d.y))).rgb * 0.25;
    float most = max(color.r, max(color.g, color.b)), least = min(color.r, min(color.g, color.b));
    // Strong clear colours are lamps; white walls and faces in the sun stay calm.
    float shine = dot(color, vec3(0.299, 0.587, 0.114)) + (most - least) * 0.4;
    _Result = vec4(color * _Glow * smoothstep(_Threshold, _Threshold + 0.2, shine), 1.0);
}
