/*
 * Turns a focus's stored fields into the texts, sprite name and level requirement shown for it,
 * and rolls the values of its modifiers. Quality words and base levels come from one table,
 * indexed by FocusQuality. A rolled modifier carries its own copy of the definition, so its text
 * stays as it was rolled even when the database changes. EligibleForSync compares those copies
 * with the current definitions.
 */
#include "focus/records/FocusItem.h"

#include <algorithm>
#include <cmath>

#include "focus/records/ModRoll.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"

namespace omnira {
namespace {

// One row for each quality: the word that stands in front of each variety's name, and the lowest
// island level.
struct Quality {
  const char *Crystal, *Rune, *Charm;
  int IslandLevel;
};

// The first one is that of a focus whose quality was never rolled.
constexpr Quality Qualities[] = {{"", "", "", 10},
                                 {"Uncut", "Raw", "Torn", 10},
                                 {"Flawed", "Latent", "Simple", 12},
                                 {"Natural", "Humming", "Seeker's", 14},
                                 {"Elegant", "Magical", "Blessed", 17},
                                 {"Stunning", "Arcane", "Gambler's", 20},
                                 {"Flawless", "Historic", "Pious", 23},
                                 {"Pristine", "Artificer's", "Holy", 26},
                                 {"Perfect", "Primal", "Godly", 30}};

// A quality outside the table, such as 9 or -1, is read as row 0, with empty words and level 10.
const Quality& QualityOf(const FocusItem& focus) {
  const bool isKnown = focus.FocusQuality > 0 && focus.FocusQuality < std::ssize(Qualities);
  return Qualities[isKnown ? focus.FocusQuality : 0];
}

// Decides by what the player sees and by the first value's tag and range. A new weight or required
// level alone doesn't make a modifier differ.
bool RollsTheSame(const FocusMod& a, const FocusMod& b) {
  return a.ModName == b.ModName && a.ModText == b.ModText && a.ModFilterTag == b.ModFilterTag &&
         a.FilterRollMin == b.FilterRollMin && a.FilterRollMax == b.FilterRollMax;
}

}  // namespace

// A value without a tag isn't rolled and stays 0.
RolledFocusMod RolledFocusMod::RollFromTemplate(const FocusMod& fromTemplate) {
  RolledFocusMod mod{.Template = fromTemplate};
  if (!fromTemplate.ModFilterTag.empty())
    mod.RolledPrimaryValue = DoTheRoll(fromTemplate.FilterRollMin, fromTemplate.FilterRollMax);
  if (!fromTemplate.SecondaryFilterTag.empty())
    mod.RolledSecondaryValue = DoTheRoll(fromTemplate.SecondaryRollMin, fromTemplate.SecondaryRollMax);
  return mod;
}

// Besides the marks named at ModText, "~" stands for the first value without its sign. A first
// value of -25 gives -25 for "#", 25 for "~" and -0.25 for "@". The inserted numbers contain none
// of the marks, so the order of the replacements doesn't matter.
std::string RolledFocusMod::GetFriendlyText() const {
  std::string text = ReplaceAll(Template.ModText, "#", PlainText(RolledPrimaryValue));
  text = ReplaceAll(std::move(text), "~", PlainText(std::abs(RolledPrimaryValue)));
  text = ReplaceAll(std::move(text), "$", PlainText(RolledSecondaryValue));
  return ReplaceAll(std::move(text), "@", PlainText(RoundToPlaces(RolledPrimaryValue / 100.0, 2)));
}

std::string FocusItem::GetSlotText() const {
  switch (Slot) {
    case FocusSlot::Prismatic:
      return "Prismatic";
    case FocusSlot::Mind:
      return "Mind";
    case FocusSlot::Soul:
      return "Soul";
    case FocusSlot::Action:
      return "Action";
    default:
      // Also the answer for a slot that was never set.
      return "Heart";
  }
}

std::string FocusItem::GetBaseTypeText() const {
  if (Variety == FocusVariety::Charm) return "Charm";
  if (Variety == FocusVariety::Rune) return "Rune";
  return Variety == FocusVariety::Crystal ? "Crystal" : "";
}

std::string FocusItem::GetRarityText() const {
  if (RarityAndHenceInferredModCount == RarityClass::Epic) return "Mystical";
  if (RarityAndHenceInferredModCount == RarityClass::Rare) return "Mysterious";
  // Whatever is not named above is "Odd", Relic included.
  return RarityAndHenceInferredModCount == RarityClass::Uncommon ? "Strange" : "Odd";
}

std::string FocusItem::GetVarietyText() const {
  const Quality& quality = QualityOf(*this);
  if (Variety == FocusVariety::Charm) return quality.Charm;
  if (Variety == FocusVariety::Rune) return quality.Rune;
  return Variety == FocusVariety::Crystal ? quality.Crystal : "";
}

// A custom name wins even before the focus is identified. Otherwise an identified soul rune of
// quality 3 is a "Humming Soul Rune".
std::string FocusItem::GetHeaderText() const {
  if (!CustomName.empty()) return CustomName;
  if (!IsIdentified) return GetUnidentifiedName();
  return GetVarietyText() + " " + GetSlotText() + " " + GetBaseTypeText();
}

std::string FocusItem::GetUnidentifiedName() const {
  return "Unidentified " + GetSlotText() + " " + GetBaseTypeText();
}

// Until identified, the modifiers stay hidden behind the hint, even if they are already rolled.
// Line breaks go only between modifiers, so a focus without them gives an empty text.
std::string FocusItem::GetCombinedModText() const {
  if (!IsIdentified)
    return "<size=120%><b>Unidentified</b></size>\n"
           "<size=90%><i>Identify</i> this focus to discover its effects</size>\n\n";
  std::string text;
  for (const RolledFocusMod& mod : RolledMods) text += (text.empty() ? "" : "\n") + mod.GetFriendlyText();
  return text;
}

std::string FocusItem::GetFormattedFullText() const {
  return GetHeaderText() + "\n" + GetCombinedModText();
}

std::string FocusItem::GetRarityHintText() const {
  if (!IsIdentified) return "Tier ?";
  return CustomName.empty() ? "Tier " + PlainText(FocusQuality) : "Tier U";
}

std::string FocusItem::GetBaseSpriteName() const {
  // Made from the display words, as in "Treasure_MindCharm", so rewording a slot or a base type
  // also changes which sprite is asked for.
  return "Treasure_" + GetSlotText() + GetBaseTypeText();
}

// The highest demand counts: quality 4 asks for level 17, and a modifier that requires 19 raises
// it to 19. Modifiers count here even while the focus is unidentified.
int FocusItem::GetLevelRequirement() const {
  int level = QualityOf(*this).IslandLevel;
  for (const RolledFocusMod& mod : RolledMods) level = std::max(level, mod.Template.ModRequiredLevel);
  return level;
}

bool FocusItem::EligibleForSync() const {
  if (RarityAndHenceInferredModCount != RarityClass::Relic || CustomName.empty() || !IsIdentified)
    return false;
  const auto current = Database::Get()->GetFocusModsStartWithThisName(CustomName);
  // One rolled modifier without an equal among the current definitions is enough. If nothing is
  // defined under the custom name any more, a focus with modifiers is eligible; one without
  // modifiers never is.
  return std::ranges::any_of(RolledMods, [&](const RolledFocusMod& mod) {
    return std::ranges::none_of(current,
                                [&](const FocusMod* now) { return RollsTheSame(*now, mod.Template); });
  });
}

}  // namespace omnira
