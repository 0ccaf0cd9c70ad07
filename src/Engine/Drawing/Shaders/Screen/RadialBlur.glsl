// Smears the picture away from its middle, most at the edges.
like Screen/Copy
number _Intensity 0.1
--- fragment
void main() {
    vec2 step = (uv - 0.5) * (-_Intensity / 6.0);
    // Each pixel begins elsewhere: steps turn into grain, which nobody sees while things move.
    float start = fract(dot(gl_FragCoord.xy, vec2(0.7549, 0.5698)));
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 6; i++) sum += texture(_MainTex, uv + step * (float(i) + start)).rgb;
    _Result = vec4(sum / 6.0, 1.0);
}
