// Multiplies all that is there by a colour: fades and colour filters.
blend multiply
depth off
cull off
color _Color 1 1 1 1
--- vertex
void main() { vec2 uv; gl_Position = OverAll(uv); }
--- fragment
void main() { _Result = vec4(_Color.rgb, 1.0); }
