// One step of a blur: four looks between pixels, further apart with each step.
like Screen/Copy
number _Distance 1
--- fragment
void main() {
    vec2 d = _MainTex_Size.xy * _Distance;
    _Result = (texture(_MainTex, uv + d) + texture(_MainTex, uv - d) + texture(_MainTex, uv + vec2(d.x, -d.y)) + texture(_MainTex, uv + vec2(-d.x, d.y))) * 0.25;
}
