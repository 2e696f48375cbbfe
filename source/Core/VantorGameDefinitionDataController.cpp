/*
 * Fills the tables of definitions from the documents of the backend's content. Each change of the
 * content's state discards the remembered result of the last read; when the new state is valid and
 * no update is available, the documents are read again. The class also registers a source that
 * tells which frame belongs behind a DNA icon.
 */
#include "Core/VantorGameDefinitionDataController.h"

#include "Core/ActionModeGameConstants.h"
#include "GameData/GameContent.h"
#include "engine/text/Unicode.h"

namespace Tessarin {

using Aldoran::Vantor::Content::UpdateType;
using Aldoran::Vantor::Content::VantorContent;

VantorGameDefinitionDataController::VantorGameDefinitionDataController(std::shared_ptr<VantorContent> content)
    : _content(std::move(content)) {
  _content->OnStateChanged.add(this, &VantorGameDefinitionDataController::HandleVantorContentStateChanged);
  // Gives an empty map once the object has been destroyed, when self reads null.
  _spriteBackgroundSources.emplace_back([self = Ref<VantorGameDefinitionDataController>(this)] {
    return self ? self->GetDnaCurrencyBackgroundSource() : Map<Text>();
  });
}

void VantorGameDefinitionDataController::Dispose() { _content->OnStateChanged.remove(this); }

void VantorGameDefinitionDataController::HandleVantorContentStateChanged(ContentState,
                                                                         ContentState newState) {
  _isContentReadable.reset();
  if (newState == ContentState::ValidContent && _content->GetAvailableUpdate().type == UpdateType::None)
    TryReadContent();
}

bool VantorGameDefinitionDataController::TryReadContent() {
  // A failed read is remembered too, so it isn't tried again until the content's state changes.
  if (_isContentReadable) return *_isContentReadable;
  _isContentReadable = Read([this](std::string_view document) { return _content->TryGetText(document); });
  if (const auto* constants = GetGameContent().GameConstants.find(GameContent::kDefaultConstantTableKey))
    ActionModeGameConstants::Initialize(*constants);
  return *_isContentReadable;
}

Map<Text> VantorGameDefinitionDataController::GetDnaCurrencyBackgroundSource() const {
  Map<Text> backgrounds = noItems;
  for (const auto& [id, character] : GetGameContent().Characters) {
    if (isBlank(character.dnaCurrencyId)) continue;
    const std::string icon = "UI_Icon_" + character.dnaCurrencyId;
    // A character with the DNA "Ada" and the rarity "Rare" gives "UI_Icon_Ada" the frame
    // "UI_DNA_Frame_Rare".
    if (!backgrounds.contains(icon)) backgrounds[icon] = "UI_DNA_Frame_" + character.rarity;
  }
  return backgrounds;
}

}  // namespace Tessarin
