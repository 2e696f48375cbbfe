#pragma once

// Whether the map shows the chapters in which developers test things. Players' versions never show them, so
// the event is never raised there.
namespace Tessarin::ChapterDebugHelper {

inline constexpr bool IsGymsCheatEnabled = false;
inline Event<> OnGymsCheatToggled;

}  // namespace Tessarin::ChapterDebugHelper
