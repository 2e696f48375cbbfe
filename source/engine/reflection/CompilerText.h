#pragma once

namespace reflect {

// Returns the last names in the text that textOf<…>() makes: "id" and "amount" in "… <&never.made.id,
// &Cost::amount>]", "Boot" and "7" in "… <Step::Boot, (Step)7>]".
std::vector<std::string_view> lastNames(std::string_view compilerText);

}  // namespace reflect
