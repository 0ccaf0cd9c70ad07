// The same shapes for what no body may hide: the glint of a hit.
like Effect/Shape
depth off
