#pragma once

// Whether the map shows the chapters in which developers try things out. Players' versions never do, so nothing
// raises the event there.
namespace Tessarin::ChapterDebugHelper {

inline constexpr bool IsGymsCheatEnabled = false;
inline Event<> OnGymsCheatToggled;

}  // namespace Tessarin::ChapterDebugHelper
