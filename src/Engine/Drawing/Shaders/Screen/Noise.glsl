// The picture of an old television set: colours run apart, a torn band wanders, and it snows.
like Screen/Copy
number _Saturation 1
number _ChromaticAberrationMagnitude 0.015
number _NoiseOffsetX 0
number _NoiseOffsetY 0
number _NoiseMagnitude 0.1
number _StaticVertical 0.5
number _StaticMagnitude 0.015
texture _ChromaticAberrationTex white
texture _NoiseTex gray
texture _StaticTex gray
texture _StaticMask black
--- fragment
void main() {
    // The mask says how much each line around the band is torn sideways.
    float torn = texture(_StaticMask, vec2(uv.x, uv.y - _StaticVertical + 0.5)).r;
    vec2 at = uv + vec2((texture(_StaticTex, vec2(_NoiseOffsetX, uv.y * 3.0 + _NoiseOffsetY)).r - 0.5) * 2.0 * _StaticMagnitude * (0.15 + torn), 0.0);
    float apart = texture(_ChromaticAberrationTex, uv).r * _ChromaticAberrationMagnitude * (1.0 + 2.0 * torn);
    vec3 color = vec3(texture(_MainTex, at + vec2(apart, 0.0)).r, texture(_MainTex, at).g, texture(_MainTex, at - vec2(apart, 0.0)).b);
    color = mix(vec3(dot(color, vec3(0.299, 0.587, 0.114))), color, _Saturation);
    float snow = texture(_NoiseTex, uv * 2.0 + vec2(_NoiseOffsetX, _NoiseOffsetY)).r - 0.5;
    color += snow * 2.0 * _NoiseMagnitude * (1.0 + 3.0 * torn);
    _Result = vec4(color * (0.96 + 0.04 * sin(uv.y * _TargetSize.y * 1.6)), 1.0);
}
