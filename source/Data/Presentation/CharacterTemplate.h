#pragma once
#include "Data/Templates/Database.h"
#include "engine/assets/AssetReference.h"
#include "engine/maths/Vec3.h"

namespace Tessarin {

// How a character stands before the camera of a screen.
struct CameraSettings {
  Vec3 CameraPosition;
  float InitialRotation = 0;  // of the character, in degrees
  Vec3 TabletRatioOffset;     // of the scene, on screens like a tablet's
};

struct CharacterTemplateFields {
  AssetReference PreviewPrefab;
  CameraSettings PreviewCameraSettings;
  CameraSettings UnlockCameraSettings;
  Vec3 PopupCameraPosition;
  AssetReference MissionPrefab;
  Text IconSpriteName;
  Text ActiveIconSpriteName;
  AssetReference LockedMaterial;  // of a character that the player doesn't own
};
struct CharacterTemplate : Template, CharacterTemplateFields {};

struct CompanionTemplateFields {
  Text CompanionId;
  Text CompanionActiveAbilitySpriteId;
};
struct CompanionTemplate : CharacterTemplate, CompanionTemplateFields {};

struct CharacterDatabase : Database<CharacterTemplate> {};

}  // namespace Tessarin
