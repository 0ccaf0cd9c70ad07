// Light in simple shapes that need no picture and stay sharp at any size: _Kind 0 a soft dot, 1 a ring, 2 a star with four
// rays, 3 a shard, 4 a beam that fades to its ends and sides, 5 a petal, 6 a band
// with soft sides and a soft beginning, for trails, 7 a band with a sharp upper edge, for blades, 8 a field with a bright rim, 9 a wave.
queue 3000
blend premultiplied
depth test
cull off
color _TintColor 1 1 1 1
color _Color 1 1 1 1
vector _Area -1 -1 1 1
number _Kind 0
// How soft a dot is; how wide a ring.
number _Soft 2
// How much the light hides what is behind it, so that its colour holds before a bright sky.
number _Cover 0.6
switch AREA_ON
--- both
VARYING vec2 at;
VARYING vec4 tint;
#ifdef AREA_ON
VARYING vec2 place;
#endif
--- vertex
void main() {
    vec3 world = WorldPosition(_Position);
    gl_Position = OnScreen(world);
    at = _Uv * 2.0 - 1.0;
    tint = _VertexColor * _TintColor * _Color;
    // A petal right before the eye would hide the fight.
    if (abs(_Kind - 5.0) < 0.5) tint.a *= mix(smoothstep(1.5, 4.0, distance(world, _CameraPlace.xyz)), 1.0, _CameraPlace.w);
#ifdef AREA_ON
    place = world.xy;
#endif
}
--- fragment
void main() {
#ifdef AREA_ON
    if (place.x < _Area.x || place.y < _Area.y || place.x > _Area.z || place.y > _Area.w) discard;
#endif
    vec2 p = abs(at);
    float r = length(at), near = clamp(1.0 - r, 0.0, 1.0), shape;
    if (_Kind < 0.5) shape = pow(near, _Soft);
    else if (_Kind < 1.5) shape = clamp(1.0 - abs(r - (1.0 - _Soft)) / _Soft, 0.0, 1.0);
    else if (_Kind < 2.5) shape = near * clamp(0.06 / (p.x * p.y * 6.0 + 0.02) * near, 0.0, 1.0);
    else if (_Kind < 3.5) shape = step(p.x * 1.6 + p.y, 1.0) * (0.7 + 0.3 * step(at.x, 0.0));
    else if (_Kind < 4.5) shape = (1.0 - p.x) * (1.0 - p.x) * clamp((1.0 - p.y) * 1.5, 0.0, 1.0);
    else if (_Kind < 5.5) shape = step(p.x * 1.5, (1.0 - p.y) * (0.9 + 0.5 * at.y));
    else if (_Kind < 6.5) shape = pow(clamp(1.0 - p.y, 0.0, 1.0), _Soft) * clamp((1.0 + at.x) * 5.0, 0.0, 1.0);
    else if (_Kind < 7.5) shape = smoothstep(-1.0, 0.3, at.y) * clamp((1.0 - at.y) * 14.0, 0.0, 1.0) * clamp((1.0 - at.x) * 1.6, 0.0, 1.0);
    else if (_Kind < 8.5) shape = 0.3 + 0.15 * at.y + 0.5 * smoothstep(0.9, 0.95, at.y);
    else shape = pow(clamp(at.y * 0.56 + 0.56, 0.0, 1.0), _Soft) * clamp((1.0 - at.y) * 10.0, 0.0, 1.0);
    vec4 color = vec4(tint.rgb, tint.a * shape);
#ifndef COVERS
    color.a *= 1.0 - FogAmount();
    // Light is white where it is strongest; a blade only along its edge.
    color.rgb = mix(color.rgb, vec3(1.0), abs(_Kind - 7.0) < 0.5 ? smoothstep(0.35, 0.8, at.y) : 0.6 * shape * shape * shape);
    _Result = vec4(color.rgb * color.a, color.a * _Cover);
#else
    color.rgb = WithFog(color.rgb);
    _Result = color;
#endif
}
