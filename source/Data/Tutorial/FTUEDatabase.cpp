/*
 * Registers the tutorial's templates and indexes their sequences when the database is enabled. The
 * base class indexes templates by their own Id; the second index here uses the id of the sequence,
 * which is a different key.
 */
#include "Data/Tutorial/FTUEDatabase.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::BaseFTUETemplate, Tessarin::Template,
                               Tessarin::BaseFTUETemplateFields>;
template struct reflect::Class<Tessarin::FTUETemplate, Tessarin::BaseFTUETemplate,
                               Tessarin::FTUETemplateFields>;
template struct reflect::Class<Tessarin::ContextualFTUETemplate, Tessarin::BaseFTUETemplate,
                               Tessarin::ContextualFTUETemplateFields>;
template struct reflect::Class<Tessarin::Database<Tessarin::BaseFTUETemplate>, engine::Asset,
                               Tessarin::DatabaseFields<Tessarin::BaseFTUETemplate>>;
template struct reflect::Class<Tessarin::FTUEDatabase, Tessarin::Database<Tessarin::BaseFTUETemplate>,
                               Tessarin::FTUEDatabaseFields>;

namespace Tessarin {

void FTUEDatabase::onEnabled() {
  // The base checks the templates' ids first and throws when one is missing, before the sequences
  // are touched.
  Database::onEnabled();
  // Enabling may happen again, and old entries would then count as repeated ids.
  _sequences.clear();
  for (const auto& each : GetAllTemplates()) {
    const Text& id = each->Sequence->GetId();
    if (id.empty() || _sequences.contains(id))
      throw ArgumentError("the sequence id \"" + id + "\" of \"" + each->name() +
                          "\" is empty or not its own");
    _sequences[id] = each->Sequence;
  }
}

}  // namespace Tessarin
