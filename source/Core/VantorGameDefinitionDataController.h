#pragma once
#include "Core/BaseGameDefinitionDataController.h"
#include "framework/Vantor/Content/VantorContent.h"

namespace Tessarin {

// The game's definitions, read anew whenever the backend's content is complete and up to date. Until that happens
// for the first time the tables are empty, also when the content is already there.
class VantorGameDefinitionDataController final : public BaseGameDefinitionDataController {
 public:
  explicit VantorGameDefinitionDataController(
      std::shared_ptr<Aldoran::Vantor::Content::VantorContent> content);
  void Dispose() override;  // the definitions stay

  // Reads the documents that are on the device now, also when newer ones could not be had. False when one of
  // them is missing or at fault.
  bool TryReadContent();

  // Which sprite stands behind which, both by name: the icons of DNA have a frame of their character's rarity.
  // Of several characters with the same DNA the first one counts. See SpritesContainer.
  Map<Text> GetDnaCurrencyBackgroundSource() const;

 private:
  using ContentState = Aldoran::Vantor::Content::ContentState;
  void HandleVantorContentStateChanged(ContentState oldState, ContentState newState);

  std::shared_ptr<Aldoran::Vantor::Content::VantorContent> _content;
  std::optional<bool> _isContentReadable;  // none: not read since the content's state has changed
};

}  // namespace Tessarin
