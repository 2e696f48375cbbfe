#pragma once

// The names that the content uses for missions.
namespace Tessarin::Constants {

using Name = std::string_view;

namespace ChapterAndMissionConstants {
inline constexpr Name LocalizationKeyFormatString = "difficulties_{0}", EasyDifficulty = "Easy",
                      MediumDifficulty = "Medium", HardDifficulty = "Hard",
                      DefaultDifficulty = EasyDifficulty;
}

namespace Scenes {
inline constexpr Name kEmpty = "Empty", kWorldMap = "WorldMapScene";
}

}  // namespace Tessarin::Constants
