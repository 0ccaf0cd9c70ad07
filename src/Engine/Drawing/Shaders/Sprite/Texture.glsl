// Loose pictures and targets of cameras.
like Sprite/Colored
