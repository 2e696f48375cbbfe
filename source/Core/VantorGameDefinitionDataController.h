#pragma once
#include "Core/BaseGameDefinitionDataController.h"
#include "framework/Vantor/Content/VantorContent.h"

namespace Tessarin {

// The game's definitions. They are read whenever the backend's content is complete and up to date. Until that
// happens for the first time the tables are empty, even if there is content on the device.
class VantorGameDefinitionDataController final : public BaseGameDefinitionDataController {
 public:
  explicit VantorGameDefinitionDataController(
      std::shared_ptr<Aldoran::Vantor::Content::VantorContent> content);
  void Dispose() override;  // The definitions stay.

  // Reads the documents that are on the device now, even if newer ones were not available. Returns false when
  // one of them is missing or invalid.
  bool TryReadContent();

  // Maps the name of a sprite to that of the sprite behind it: the icons of DNA have a frame of their
  // character's rarity. When several characters have the same DNA, the first one counts. See
  // SpritesContainer.
  Map<Text> GetDnaCurrencyBackgroundSource() const;

 private:
  using ContentState = Aldoran::Vantor::Content::ContentState;
  void HandleVantorContentStateChanged(ContentState oldState, ContentState newState);

  std::shared_ptr<Aldoran::Vantor::Content::VantorContent> _content;
  // Nullopt when the documents were not read since the content's state has changed.
  std::optional<bool> _isContentReadable;
};

}  // namespace Tessarin
