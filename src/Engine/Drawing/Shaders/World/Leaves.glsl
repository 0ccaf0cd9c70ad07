// Scenery that the wind moves, the more the higher up. It gives way where it comes between the camera and the player.
like World/Lit
define WIND
define FADED
number _Wind 0.06
