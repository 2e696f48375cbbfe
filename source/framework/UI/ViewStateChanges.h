#pragma once

namespace Aldoran::UI {

// Returns a number that grows whenever any view changes its state, so code that watches the whole screen has
// to check only then.
std::uint64_t CountViewStateChanges();

}  // namespace Aldoran::UI
