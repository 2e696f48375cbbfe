#pragma once
#include "Data/Tags/TagDatabase.h"
#include "engine/assets/AssetReference.h"

namespace Tessarin {

struct SetPieceTemplateFields {
  AssetReference SetPiecePrefab;
  bool IsReadyToSpawn = true;
};

// A decorated piece of a room.
struct SetPieceTemplate : TaggableTemplate, SetPieceTemplateFields {
 protected:
  void validate() override;
};

struct SetPieceTagDatabase : TagDatabase<SetPieceTemplate> {};

}  // namespace Tessarin
