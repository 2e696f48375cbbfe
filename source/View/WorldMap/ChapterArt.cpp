#include "View/WorldMap/ChapterArt.h"

#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "View/Widgets/LoadableImageWidget.h"
#include "View/Widgets/ShowOrHide.h"

template struct reflect::Class<Tessarin::ChapterArt, engine::Component, Tessarin::ChapterArtFields>;

namespace Tessarin {
namespace {

Task<> AlreadyLoaded() { co_return; }

}  // namespace

const Character* ChapterArt::Show(const Chapter& chapter, const ChapterServices& services) {
  _supplementaryImage->Teardown();
  const Character* character = services.GameData->GetGameContent().Characters.find(chapter.chapterSprite);
  Ref<Sprite> portrait;
  if (const CharacterTemplate* look =
          character ? services.CharacterDatabase->GetTemplateById(character->id) : nullptr)
    portrait = services.SpritesContainer->GetSprite(
        look->ActiveIconSpriteName.empty() ? look->IconSpriteName : look->ActiveIconSpriteName);
  ShowOrHide(*_characterImage, portrait);

  _supplementaryImage->object().setActive(!character && !isBlank(chapter.chapterSprite));
  if (WwwSpritesController::IsStringValidWwwSpriteKey(chapter.chapterSprite))
    _supplementaryImage->Initialize(chapter.chapterSprite, true, services.SpritesController);
  else if (!character)
    _supplementaryImage->InitializeFromSpritesContainer(chapter.chapterSprite, services.SpritesContainer,
                                                        AlreadyLoaded());
  return character;
}

}  // namespace Tessarin
