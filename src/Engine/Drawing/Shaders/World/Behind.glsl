// Where somebody is whom something hides: flat and in dots, over whatever stands at least a metre before him.
define FADED
cull back
depth behind
color _Color 0.35 0.85 1 0.75
--- vertex
void main() {
    vec3 world = WorldPosition(_Position);
    // Compared a metre nearer: nobody is hidden by his own arm.
    gl_Position = OnScreen(world + ToCamera(world));
}
--- fragment
void main() {
    Fade(_Color.a);
    _Result = vec4(_Color.rgb, 1.0);
}
