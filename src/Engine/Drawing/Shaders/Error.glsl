// Shown where a shader is missing or broken: a colour that nobody overlooks.
cull off
--- vertex
void main() { gl_Position = OnScreen(WorldPosition(_Position)); }
--- fragment
void main() { _Result = vec4(1.0, 0.0, 1.0, 1.0); }
