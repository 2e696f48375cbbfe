#pragma once

namespace Aldoran::UI {

// Grows whenever any view changes its state. Whoever watches the whole screen needs to look only then.
std::uint64_t CountViewStateChanges();

}  // namespace Aldoran::UI
