// Lays a smaller, blurred picture over a larger one as light.
like Screen/Blur
blend add
--- fragment
void main() {
#ifdef SIMPLE
    // Nothing but a look at a picture: software drivers are many times faster at that.
    _Result = texture(_MainTex, uv);
#else
    vec2 d = _MainTex_Size.xy * _Distance;
    vec3 sum = texture(_MainTex, uv + d).rgb + texture(_MainTex, uv - d).rgb + texture(_MainTex, uv + vec2(d.x, -d.y)).rgb + texture(_MainTex, uv + vec2(-d.x, d.y)).rgb;
    _Result = vec4(sum * 0.25, 1.0);
#endif
}
