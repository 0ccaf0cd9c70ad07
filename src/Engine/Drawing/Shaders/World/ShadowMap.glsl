// Nothing but depth, seen from the sun.
cull off
--- vertex
void main() { gl_Position = OnScreen(WorldPosition(_Position)); }
--- fragment
void main() { }
