// What a projector throws: darkens by the brightness of its texture.
queue 2500
blend multiply
depth test
color _Color 0.5 0.52 0.72 1
vector _ProjectedX 0 0 0 0
vector _ProjectedY 0 0 0 0
vector _ProjectedZ 0 0 0 0
texture _ShadowTex black
--- both
VARYING vec3 place;
VARYING float facing;
--- vertex
void main() {
    vec3 world = WorldPosition(_Position);
    gl_Position = OnScreen(world);
    place = vec3(dot(_ProjectedX, vec4(world, 1.0)), dot(_ProjectedY, vec4(world, 1.0)), dot(_ProjectedZ, vec4(world, 1.0)));
    facing = -dot(WorldNormal(_Normal), normalize(_ProjectedZ.xyz));
}
--- fragment
void main() {
    vec3 off = abs(place - 0.5) * 2.0;
    float inside = step(max(off.x, max(off.y, off.z)), 1.0) * clamp(facing * 4.0, 0.0, 1.0) * clamp((1.0 - max(off.x, off.y)) * 6.0, 0.0, 1.0);
    float shade = texture(_ShadowTex, place.xy).r * inside * (1.0 - FogAmount());
    _Result = vec4(mix(vec3(1.0), _Color.rgb, shade), 1.0);
}
