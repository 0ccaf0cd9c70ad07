like Sprite/Colored
define GRAY
