#include <algorithm>
#include <ranges>

#include "FingerPlayer.h"
#include "engine/input/Input.h"
#include "foundation/Texts.h"

// The player among its pets: care, treats, outfits, favourites and furniture.
namespace omnira {
namespace {

constexpr std::string_view Likings[] = {"OK", "Good", "Great", "Perfect"};

// Counted from 1. 0: something special, or not tried yet.
int LikingIn(const std::string& words) {
  const auto liking = std::ranges::find_if(Likings, [&](auto word) { return words.ends_with(word); });
  return liking == std::end(Likings) ? 0 : int(liking - Likings) + 1;
}

// A tick says that it can be built. One that is finished has neither a sign nor the shade of the works.
bool WantsAttention(SceneObject& piece) {
  const std::string sign = Eyes::PictureOn(piece, "MiniButton");
  return sign == "TickIcon" || (sign.empty() && !Eyes::Find(piece, "FilledConstructionSprite"));
}

}  // namespace

// It goes on to the next pet until it meets one again.
bool FingerPlayer::CareForPet(SceneObject& screen) {
  static constexpr std::pair<std::string_view, int> Care[] = {
      {"LevelUpButton", 19}, {"ClaimButton", 9}, {"PetButton", 2},    {"FeedButton", 1},
      {"PlayButton", 1},     {"LimitButton", 9}, {"BuildButton", 150}};
  constexpr int MostTurns = 300;  // a rich player could build droppers for ever
  if (presses_[screen.Name] > MostTurns) return false;
  pet_ = Eyes::WordsOn(screen, "InspectionHeader");
  // A lesson may keep it here, and ask for more.
  const std::string about = pet_ + std::to_string(presses_[screen.Name + "/tries to leave"]);
  for (const auto& [button, mostPresses] : Care)
    if (TapAtMost(mostPresses, screen, button, about)) return true;
  const std::string outfit = Eyes::WordsOn(screen, "OutfitButton");
  if (!outfit.empty() && wardrobes_.insert(pet_ + outfit).second) {
    presses_["OutfitterUI"] = presses_["OutfitterUI/tries to leave"] = 0;
    if (TapAtMost(1, screen, "OutfitButton", pet_)) return true;
  }
  return TapAtMost(1, screen, "NextPetButton", pet_);
}

// Something special if it can, else what the pet hasn't tried yet or likes best.
bool FingerPlayer::PickTreat(SceneObject& screen) {
  const auto likingOf = [this](const Ref<SceneObject>& item) -> int& {
    return likings_[pet_ + Eyes::PictureOn(*item, "MainImage")];
  };
  const auto select = [&](const Ref<SceneObject>& item) {
    if (!item || !Tap(*item->Find<Button>())) return false;
    Idle(0.2);
    likingOf(item) = LikingIn(Eyes::WordsOn(screen, "ItemAffinityMesh"));
    return true;
  };
  const auto serve = [&] {
    const bool isServed = TapButton(screen, "PlaceButton");
    if (isServed) Idle(0.4);
    return isServed;
  };

  presses_[screen.Name + "/tries to leave"] = 0;
  Idle(0.3);
  std::vector<Ref<SceneObject>> items = Eyes::FindAll(screen, "ItemButton");
  std::ranges::reverse(items);
  for (const Ref<SceneObject>& item : items)
    if (likingOf(item) == 0 && select(item) && likingOf(item) == 0 && serve()) return true;
  std::ranges::stable_sort(items, std::greater{}, likingOf);
  return std::ranges::any_of(items, [&](const auto& item) { return select(item) && serve(); });
}

// One after the other. The last is the finest, and stays on.
bool FingerPlayer::TryOnOutfits(SceneObject& screen) {
  for (const Ref<SceneObject>& outfit : Eyes::FindAll(screen, "Outfit")) {
    if (!Eyes::Find(*outfit, "WornMark") &&
        TapAtMost(1, *outfit, "TheButton", pet_ + std::to_string(outfit->SiblingIndex())))
      return true;
  }
  return false;
}

// It fills what is empty, and changes its mind about one slot a run.
bool FingerPlayer::TapFavouriteSlot(SceneObject& hub) {
  for (const Ref<SceneObject>& slot : Eyes::FindAll(hub, "FavouriteSlot")) {
    if (Eyes::Find(*slot, "CooldownImage")) continue;
    if (!Eyes::Find(*slot, "EmptySign") && !IsNewThisRun("another favourite")) continue;
    presses_["FavouritePetSelectionGui"] = presses_["FavouritePetSelectionGui/tries to leave"] = 0;
    if (TapAtMost(1, *slot, "FavouriteSlot", std::to_string(slot->SiblingIndex()))) return true;
  }
  return false;
}

// Of those in sight that aren't favourites yet, the one from the deepest biome.
bool FingerPlayer::PickFavourite(SceneObject& screen) {
  std::vector<Ref<SceneObject>> pets = Eyes::FindAll(screen, "SelectButton");
  std::ranges::sort(pets, {},
                    [](const auto& pet) { return std::pair(pet->Position().Y, -pet->Position().X); });
  for (const Ref<SceneObject>& pet : pets) {
    if (!pet || Eyes::Find(*pet, "FavouriteMark") || !Tap(*pet->Find<Button>())) continue;
    Idle(0.4);
    return true;
  }
  return false;
}

bool FingerPlayer::Furnish(SceneObject& screen) {
  for (const Ref<SceneObject>& piece : Eyes::FindAll(screen, "SelectButton")) {
    if (!WantsAttention(*piece) || presses_["piece " + std::to_string(piece->Parent()->SiblingIndex())]++ > 5)
      continue;
    if (!Tap(*piece->Find<Button>()))
      Scroll(screen, Input::Pointer().Y > Input::WindowSize().Y / 2 ? -0.3f : 0.3f);
    Idle(0.3);
    return true;
  }
  return false;
}

}  // namespace omnira
