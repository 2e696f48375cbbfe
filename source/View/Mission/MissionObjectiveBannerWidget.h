#pragma once
#include "framework/Names.h"

namespace DataModels {
struct Mission;
}
namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class LoadableBannerWidget;
class MultiSourceSpriteController;
class SpritesContainer;
struct ObjectiveTemplate;

struct MissionObjectiveBannerWidgetFields {
  Ref<LoadableBannerWidget> _loadableBannerWidget;
  Ref<Label> _objectiveTitleText;
  Ref<Picture> _eventTitleBackgroundImage, _dailyTitleBackgroundImage;
  Ref<Picture> _difficultyIconImage, _eventIconImage, _dailyIconImage;
};

// The title of a mission on its picture, with its main objective and its type.
class MissionObjectiveBannerWidget final : public Component, MissionObjectiveBannerWidgetFields {
 public:
  struct Setup {
    const DataModels::Mission* Mission = nullptr;
    bool IsEventMission = false;
    const ObjectiveTemplate* MainObjectiveTemplate = nullptr;  // Null if no objective is shown.
    std::string MainObjectiveDetailString;                     // The objective's target. May be blank.
    Ref<MultiSourceSpriteController> MissionBannerSpriteController;
    Ref<const SpritesContainer> SessionSpritesContainer;
    Text Difficulty;  // "Easy", "Medium" or "Hard".
    Ref<const ILocalizationProvider> LocalizationProvider;
    // The number of this repetition, and of all repetitions.
    int MissionCountNumerator = 0, MissionCountDenominator = 0;
  };
  void Initialize(const Setup& setup);
  void SetObjectiveText(const ObjectiveTemplate* objectiveTemplate, const std::string& detail,
                        const ILocalizationProvider& localizationProvider);

  // Returns the mission that was shown last.
  const DataModels::Mission* GetMission() const { return _mission; }

 private:
  void ShowKind(const Setup& setup);

  const DataModels::Mission* _mission = nullptr;
};

}  // namespace Tessarin
