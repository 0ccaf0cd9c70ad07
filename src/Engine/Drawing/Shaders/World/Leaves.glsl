// Scenery that the wind moves, the more the higher up. It gives way where it comes between the camera and what that looks at.
like World/Lit
define WIND
define FADED
number _Wind 0.06
// Metres around where something stands that it fills.
number _Girth 0.4
