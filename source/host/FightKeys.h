#pragma once

// For a person at a desk, whose mouse is only one finger: as long as he holds a key or a pad's button, it touches a button
// of the fight. Space shoots, shift dashes or sprints, 1, 2 and 3 call the creatures, E uses what is there.
void letKeysTouchTheFight();
