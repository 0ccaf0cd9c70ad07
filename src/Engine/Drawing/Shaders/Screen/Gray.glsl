// Takes the colours out.
like Screen/Copy
number _Fade 1
--- fragment
void main() {
    vec3 color = texture(_MainTex, uv).rgb;
    _Result = vec4(mix(color, vec3(dot(color, vec3(0.299, 0.587, 0.114))), _Fade), 1.0);
}
