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

// A mission's title over its picture, with its main objective and what kind of mission it is.
class MissionObjectiveBannerWidget final : public Component, MissionObjectiveBannerWidgetFields {
 public:
  struct Setup {
    const DataModels::Mission* Mission = nullptr;
    bool IsEventMission = false;
    const ObjectiveTemplate* MainObjectiveTemplate = nullptr;  // Null if no objective is to show.
    std::string MainObjectiveDetailString;                     // Whom or what it is about; may be blank.
    Ref<MultiSourceSpriteController> MissionBannerSpriteController;
    Ref<const SpritesContainer> SessionSpritesContainer;
    Text Difficulty;  // "Easy", "Medium" or "Hard"
    Ref<const ILocalizationProvider> LocalizationProvider;
    int MissionCountNumerator = 0, MissionCountDenominator = 0;  // This repetition, and how many there are.
  };
  void Initialize(const Setup& setup);
  void SetObjectiveText(const ObjectiveTemplate* objectiveTemplate, const std::string& detail,
                        const ILocalizationProvider& localizationProvider);

  const DataModels::Mission* GetMission() const { return _mission; }  // The one that was shown last.

 private:
  void ShowKind(const Setup& setup);

  const DataModels::Mission* _mission = nullptr;
};

}  // namespace Tessarin
