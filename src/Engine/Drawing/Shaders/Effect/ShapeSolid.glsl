// The same shapes for what covers things behind it: dust, smoke, petals.
like Effect/Shape
blend alpha
define COVERS
