#pragma once

// Lets keys and pad buttons touch the buttons of a fight, because a player with a mouse has only one finger.
// Holding a key touches its button: space shoots or continues a dialogue, shift dashes or sprints, 1, 2 and 3
// call the creatures, and E uses the object at which the hero stands.
void letKeysTouchTheFight();
