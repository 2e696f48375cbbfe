#pragma once
#include "Data/Templates/Database.h"
#include "engine/assets/AssetReference.h"
#include "engine/maths/Vec3.h"

namespace Tessarin {

// The position of a character before the camera of a screen.
struct CameraSettings {
  Vec3 CameraPosition;
  float InitialRotation = 0;  // The character's rotation, in degrees.
  Vec3 TabletRatioOffset;     // Shifts the scene on screens with a tablet's aspect ratio.
};

struct CharacterTemplateFields {
  AssetReference PreviewPrefab;
  CameraSettings PreviewCameraSettings;
  CameraSettings UnlockCameraSettings;
  Vec3 PopupCameraPosition;
  AssetReference MissionPrefab;
  Text IconSpriteName;
  Text ActiveIconSpriteName;
  AssetReference LockedMaterial;  // Used for characters that the player doesn't own.
};
struct CharacterTemplate : Template, CharacterTemplateFields {};

struct CompanionTemplateFields {
  Text CompanionId;
  Text CompanionActiveAbilitySpriteId;
};
struct CompanionTemplate : CharacterTemplate, CompanionTemplateFields {};

struct CharacterDatabase : Database<CharacterTemplate> {};

}  // namespace Tessarin
