#pragma once

// Controls whether the canvases receive touches, and how many at once. Blocks are counted for the whole
// program: the player can touch again when all of them have been released.
namespace Tessarin::UIInputUtils {

void RequestDisableInput();
void RequestEnableInput();  // Does nothing when there is no block.
void ResetInput();          // Releases all blocks.
int GetBlockCount();

void SetInputModuleTouchEnabled(bool enabled);  // Ignores the count of blocks.
void SetInputModuleMultitouchEnabled(bool enabled);

}  // namespace Tessarin::UIInputUtils
