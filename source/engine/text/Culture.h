#pragma once

namespace engine {

// How one language and country write numbers and dates. Culture.cpp has a table of our own for all of them,
// so that every machine writes the same.
struct Culture {
  std::string_view name;         // "en-US"
  std::string_view englishName;  // "French (France)"
  std::string_view nativeName;   // "français (France)"

  std::string_view decimalPoint = ".";
  std::string_view groupSeparator = ",";
  // The size of the group beside the decimal point, and that of all further groups.
  std::array<int, 2> groupSizes = {3, 3};
  std::string_view percent = "#%";  // # stands for the number.

  // Patterns as in Format.h. The short date must not contain a space, because screens cut a date and time
  // there to get the date.
  std::string_view shortDate, longDate, shortTime, longTime;
  std::string_view dateSeparator = "/";

  std::array<std::string_view, 12> months;  // In the form that is used beside a day: "5 мая".
  std::array<std::string_view, 12> shortMonths;
  std::array<std::string_view, 7> days;  // Sunday comes first.
  std::array<std::string_view, 7> shortDays;
  std::array<std::string_view, 2> dayHalves = {"AM", "PM"};

  bool hasDottedCapitalI = false;  // For Turkish, with its letters i İ and ı I.
};

// For texts that a program reads again. Its name is an empty text.
extern const Culture invariantCulture;

// Finds a culture by name, in any letter case. Returns null when there is none.
const Culture* findCulture(std::string_view name);

// Returns the culture of a device's language, or else the first one of the same language, or else the
// invariant one.
const Culture& nearestCulture(std::string_view name);

// The device's culture, used for everything that names no other. The host sets it at the start, and until
// then it is the invariant one. The language that the player chooses doesn't change it.
const Culture& currentCulture();
void setCurrentCulture(const Culture& culture);

}  // namespace engine
