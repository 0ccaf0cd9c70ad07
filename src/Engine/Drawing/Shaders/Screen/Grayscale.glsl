// Takes the colour out of the picture.
like Screen/Copy
number _Fade 1
--- fragment
void main() {
    vec3 seen = texture(_MainTex, uv).rgb;
    _Result = vec4(mix(seen, vec3(dot(seen, vec3(0.299, 0.587, 0.114))), _Fade), 1.0);
}
