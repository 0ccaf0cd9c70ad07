// A thin dark line around a mesh: its back faces, pushed out along their normals.
queue 2100
cull front
needs smooth-normals
color _Color 1 1 1 1
color _OutlineColor 0.13 0.14 0.24 1
number _OutlineWidth 1.6
fades
--- both
VARYING vec3 color;
--- vertex
void main() {
    vec3 world = WorldPosition(_Position);
    // A little farther away: pushed along a slope, the inside of thin cloth would come through its outside.
    world -= ToCamera(world) * (0.005 * distance(world, _CameraPlace.xyz));
    gl_Position = OnScreen(world);
    vec2 away = OnScreen(world + WorldNormal(_SmoothNormal)).xy - gl_Position.xy;
    // As wide on the screen everywhere, but never thicker than a part of the body far away.
    float width = _OutlineWidth * min(1.0, 9.0 / gl_Position.w) * _TargetSize.y / 720.0;
#ifdef SIMPLE
    // Gone where the camera stops drawing it.
    width *= clamp((10.0 - gl_Position.w) / 4.0, 0.0, 1.0);
    // Behind the layer that covers it: coarse forms cut into each other, and a coat's lining would blacken its outside.
    vec4 behind = OnScreen(world - ToCamera(world) * 0.01 * gl_Position.w);
    gl_Position.z = behind.z / behind.w * gl_Position.w;
#endif
    gl_Position.xy += normalize(away * _TargetSize.xy + 1e-6) * _TargetSize.zw * (2.0 * width * gl_Position.w);
    color = mix(_OutlineColor.rgb, _VertexColor.rgb * _Color.rgb * 0.35, 0.5);
}
--- fragment
void main() {
    Fade(_Color.a);
    _Result = vec4(WithFog(color), 1.0);
}
