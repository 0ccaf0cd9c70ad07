// Scenery that stands between the camera and the player.
like World/Lit
queue 2800
blend alpha
define SEE_THROUGH
