// Scenery that the wind moves, the more the higher up.
like World/Lit
define WIND
number _Wind 0.06
