// The last touch to the world's picture: glow, and smooth edges where asked for.
like Screen/Copy
texture _Bloom black GLOWS
switch SMOOTH
--- fragment
float Luma(vec3 c) { return dot(c, vec3(0.299, 0.587, 0.114)); }

void main() {
#ifdef SMOOTH
    // Blends along the edge that the brightness around the pixel shows.
    vec2 d = _MainTex_Size.xy;
    float a = Luma(texture(_MainTex, uv + vec2(-d.x, -d.y) * 0.5).rgb), b = Luma(texture(_MainTex, uv + vec2(d.x, -d.y) * 0.5).rgb);
    float c = Luma(texture(_MainTex, uv + vec2(-d.x, d.y) * 0.5).rgb), e = Luma(texture(_MainTex, uv + vec2(d.x, d.y) * 0.5).rgb);
    vec2 along = vec2(c + e - a - b, a + c - b - e);
    float least = min(abs(along.x), abs(along.y)) + max((a + b + c + e) * 0.03, 0.008);
    along = clamp(along / least, -6.0, 6.0) * d;
    vec3 near = (texture(_MainTex, uv + along * 0.167).rgb + texture(_MainTex, uv - along * 0.167).rgb) * 0.5;
    vec3 far = near * 0.5 + (texture(_MainTex, uv + along * 0.5).rgb + texture(_MainTex, uv - along * 0.5).rgb) * 0.25;
    float bright = Luma(far), low = min(min(a, b), min(c, e)), high = max(max(a, b), max(c, e));
    vec3 color = bright < low || bright > high ? near : far;
#else
    vec3 color = texture(_MainTex, uv).rgb;
#endif
#ifdef GLOWS
    color += texture(_Bloom, uv).rgb;
#endif
    _Result = vec4(color, 1.0);
}
