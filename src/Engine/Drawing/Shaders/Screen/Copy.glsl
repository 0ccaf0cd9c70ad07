// Draws a texture over the whole target.
depth off
cull off
texture _MainTex white
size _MainTex
--- both
VARYING vec2 uv;
--- vertex
void main() { gl_Position = OverAll(uv); }
--- fragment
void main() { _Result = texture(_MainTex, uv); }
