#pragma once

// Whether the canvases hear touches, and how many at once. Blocks are counted for the whole program: the player
// can touch again when everybody has taken his own back.
namespace Tessarin::UIInputUtils {

void RequestDisableInput();
void RequestEnableInput();  // one too many is forgotten
void ResetInput();          // takes all blocks back
int GetBlockCount();

void SetInputModuleTouchEnabled(bool enabled);  // past the count
void SetInputModuleMultitouchEnabled(bool enabled);

}  // namespace Tessarin::UIInputUtils
