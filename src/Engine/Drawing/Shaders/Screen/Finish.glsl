// The last touch to the world's picture: glow, and smooth edges where asked for.
like Screen/Copy
texture _Bloom black GLOWS
switch SMOOTH
switch SOFT
--- fragment
float Luma(vec3 c) { return dot(c, vec3(0.299, 0.587, 0.114)); }

void main() {
#ifdef SMOOTH
    // Blends along the edge that the brightness around the pixel shows.
    vec2 d = _MainTex_Size.xy * 0.5;
    vec3 a = texture(_MainTex, uv - d).rgb, b = texture(_MainTex, uv + vec2(d.x, -d.y)).rgb, c = texture(_MainTex, uv + vec2(-d.x, d.y)).rgb, e = texture(_MainTex, uv + d).rgb;
    vec4 light = vec4(Luma(a), Luma(b), Luma(c), Luma(e));
    vec2 along = vec2(light.z + light.w - light.x - light.y, light.x + light.z - light.y - light.w);
    float least = min(abs(along.x), abs(along.y)) + max(dot(light, vec4(0.03)), 0.008);
    along = clamp(along / least, -6.0, 6.0) * d * 0.6;
    vec3 color = (texture(_MainTex, uv + along).rgb + texture(_MainTex, uv - along).rgb) * 0.5;
    // Past the end of an edge it would take in something else.
    float bright = Luma(color), low = min(min(light.x, light.y), min(light.z, light.w)), high = max(max(light.x, light.y), max(light.z, light.w));
    if (bright < low || bright > high) color = (a + b + c + e) * 0.25;
#else
    vec3 color = texture(_MainTex, uv).rgb;
#endif
#ifdef GLOWS
    color += texture(_Bloom, uv).rgb;
#endif
#ifdef SOFT
    // Bright colours come to rest below white, and keep their tint.
    vec3 over = max(color - 0.8, 0.0);
    color = min(color, 0.8) + over / (1.0 + over * 4.0);
#endif
    _Result = vec4(color, 1.0);
}
