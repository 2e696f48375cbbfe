#pragma once
#include "Data/Tags/TagDatabase.h"
#include "engine/assets/AssetReference.h"

namespace Tessarin {

struct SetPieceTemplateFields {
  AssetReference SetPiecePrefab;
  mutable bool IsReadyToSpawn = true;  // False while it is used by a spawn zone of a room.
};

// A decorated piece of a room.
struct SetPieceTemplate : TaggableTemplate, SetPieceTemplateFields {
 protected:
  void validate() override;
};

struct SetPieceTagDatabase : TagDatabase<SetPieceTemplate> {};

}  // namespace Tessarin
