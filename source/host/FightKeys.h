#pragma once

// For a person at a desk, whose mouse is only one finger: as long as he holds a key or a pad's button, it touches a
// button of the fight. Space shoots, or leads a dialogue on; shift dashes or sprints; 1, 2 and 3 call the creatures; E
// uses what stands there.
void letKeysTouchTheFight();
