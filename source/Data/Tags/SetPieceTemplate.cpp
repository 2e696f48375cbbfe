/*
 * Makes set pieces known to the reflection and warns designers about a template without a prefab.
 * Matching by tags comes entirely from the base classes.
 */
#include "Data/Tags/SetPieceTemplate.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::SetPieceTemplate, Tessarin::TaggableTemplate,
                               Tessarin::SetPieceTemplateFields>;
template struct reflect::Class<Tessarin::Database<Tessarin::SetPieceTemplate>, engine::Asset,
                               Tessarin::DatabaseFields<Tessarin::SetPieceTemplate>>;
template struct reflect::Class<Tessarin::SetPieceTagDatabase, Tessarin::Database<Tessarin::SetPieceTemplate>,
                               Tessarin::TagDatabaseFields<Tessarin::SetPieceTemplate>>;

namespace Tessarin {

void SetPieceTemplate::validate() {
  // The base gives MaskList as many entries as TagSetList, which the warning below doesn't do.
  TaggableTemplate::validate();
  if (!SetPiecePrefab.valid())
    logWarning("SetPiece Template " + name() + " has no AssetReference assigned!", this);
}

}  // namespace Tessarin
