// Smears the picture away from its middle, most at the edges.
like Screen/Copy
number _Intensity 0.1
--- fragment
void main() {
    vec2 step = (uv - 0.5) * (-_Intensity / 5.0);
    vec3 sum = texture(_MainTex, uv).rgb;
    for (int i = 1; i < 6; i++) sum += texture(_MainTex, uv + step * float(i)).rgb;
    _Result = vec4(sum / 6.0, 1.0);
}
