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
    ivec2 low = max(ivec2(uv * _MainTex_Size.zw) - 1, 0), high = min(low + 2, ivec2(_MainTex_Size.zw) - 1);
    float a = Luma(texelFetch(_MainTex, low, 0).rgb), b = Luma(texelFetch(_MainTex, ivec2(high.x, low.y), 0).rgb);
    float c = Luma(texelFetch(_MainTex, ivec2(low.x, high.y), 0).rgb), e = Luma(texelFetch(_MainTex, high, 0).rgb);
    vec2 along = vec2(c + e - a - b, a + c - b - e);
    float least = min(abs(along.x), abs(along.y)) + max((a + b + c + e) * 0.03, 0.008);
    along = clamp(along / least, -6.0, 6.0) * d;
    vec3 color = (texture(_MainTex, uv + along * 0.167).rgb + texture(_MainTex, uv - along * 0.167).rgb) * 0.5;
#ifndef SIMPLE
    vec3 far = color * 0.5 + (texture(_MainTex, uv + along * 0.5).rgb + texture(_MainTex, uv - along * 0.5).rgb) * 0.25;
    float bright = Luma(far);
    if (bright >= min(min(a, b), min(c, e)) && bright <= max(max(a, b), max(c, e))) color = far;
#endif
#else
    vec3 color = texture(_MainTex, uv).rgb;
#endif
#ifdef GLOWS
    color += texture(_Bloom, uv).rgb;
#endif
    _Result = vec4(color, 1.0);
}
