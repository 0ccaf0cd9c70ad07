// What a camera has drawn on nothing: its colours are weighted already, and light adds to what lies behind.
like Sprite/Colored
blend premultiplied
define RENDERED
