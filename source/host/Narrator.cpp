#include "host/Narrator.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<host::Narrator, engine::Component, host::NarratorFields>;

namespace host {

engine::Steps Narrator::tell() {
  for (std::size_t i = 0; i < _lines.size(); ++i) {
    engine::logInfo(_lines[i], this);
    co_yield engine::seconds(_pause);
  }
}

}  // namespace host
