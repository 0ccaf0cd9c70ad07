// A figure in its picture: a weapon that reaches beyond it ends softly at the sides.
like Sprite/Rendered
define SOFT_SIDES
