// Figures as a shadow camera sees them: nothing but how dark their shadow is.
cull off
depth off
number _Intensive 1
--- vertex
void main() { gl_Position = OnScreen(WorldPosition(_Position)); }
--- fragment
void main() { _Result = vec4(vec3(_Intensive), 1.0); }
