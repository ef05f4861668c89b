/*
 * Turns the state of a pet and its player into rich text for the inspection screen. The functions
 * keep nothing and change nothing: they read the player's data anew at each call, so the screen
 * has to ask again to stay current. The effects take two steps, first collected for a pet and then
 * written as a list, which lets the caller lay out the panel by their number.
 */
#include "pets/care/PetTexts.h"

#include <algorithm>
#include <cmath>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/NumberTexts.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"

namespace omnira::PetTexts {
namespace {

// Though a limit break may have taken them away again.
bool HasHadDroppers(const PetTemplate& pet) {
  const auto* status = ThePlayer::Get()->data.PetStatuses.Find(pet.PetName);
  // A pet without a status has had none. Prestiges count as well as the present number, so a pet
  // with 0 droppers and 1 prestige still passes.
  return status && (*status)->PrimaryGeneratorCount + (*status)->PrimaryGeneratorPrestiges > 0;
}

}  // namespace

std::string VisitLabel(const PetTemplate& pet, const PetStatus& status) {
  if (ThePlayer::Get()->IsThisAFavouritePet(pet.PetName))
    return "Visit Effect (<color=#44ff44>Favorite</color>)";
  // Time below zero counts as zero. 3725 seconds split into 1 hour, 2 minutes and 5 seconds; under
  // an hour the hour and its colon are left out.
  const int seconds = std::max(0, RoundToInt(status.VisitTimeRemaining)), hours = seconds / 3600;
  return "Visit Effect (<color=#22ee22>" + (hours > 0 ? std::to_string(hours) + ":" : "") +
         TwoDigits(seconds / 60 % 60) + ":" + TwoDigits(seconds % 60) + "</color>)";
}

std::vector<const Buff*> EffectsOn(const PetTemplate& pet) {
  std::vector<const Buff*> effects;
  for (const auto& [identifier, buff] : ThePlayer::Get()->data.ActiveBuffs) {
    // A bonus counts if its hint names either this pet or its home biome. The pointers returned
    // belong to the player's active buffs and are good only as long as those stay.
    if (buff->IsPetEffect && (buff->StringHint == pet.PetName || buff->StringHint == pet.HomeWreckName))
      effects.push_back(buff.get());
  }
  return effects;
}

std::string EffectList(const std::vector<const Buff*>& effects) {
  constexpr std::size_t MostListed = 6;  // in three lines
  std::string list;
  if (effects.size() < 3) {
    list =
        "<voffset=0.3em><size=80%><b><font=TitilliumWeb-Regular SDF>Active Effects</font></size></b>"
        "</voffset>\n";
  }
  for (std::size_t i = 0; i < effects.size(); ++i) {
    if (i > 0) list += i % 2 == 0 ? "\n" : "    ";
    // The sixth place turns into a remainder only if more than six exist. Six effects are all
    // listed; with eight, five are listed and the last place says "and 3 more".
    if (i + 1 == MostListed && effects.size() > MostListed)
      return list + "and " + std::to_string(effects.size() - i) + " more";
    // A started minute counts as a whole one, and an effect past its time shows 0m, not a negative
    // number.
    const int minutes = std::max(0, RoundToInt(std::ceil(effects[i]->ExpiryValue / 60)));
    list += effects[i]->PetEffectDisplayName + " <size=70%>" + std::to_string(minutes) + "m</size>";
  }
  return list;
}

std::string GeneratorNotice(const PetTemplate& pet) {
  const ThePlayer& player = *ThePlayer::Get();
  const WreckTemplate& home = pet.Home();
  const std::string biome = "<style=" + home.WreckName + ">" + home.WreckName + "</style> Biome";
  // Cattenball's lesson brings what her first droppers are made of, wherever the hook has been so far. Where
  // some were built, more may follow.
  if (std::max(1, player.GetSimpleStat(Counters::LifetimeLastMilestoneWreck)) < home.WreckID &&
      !LessonGates::IsCattenballInspection() && !HasHadDroppers(pet))
    return "Discover the " + biome + " <size=70%>(catch its dark sign, from " +
           Helpers::StringFormatBigDistance(home.MilestoneStartDepth) + " deep)";
  // Those let past the discovery still have to be in reach. The empty text is what the screen
  // takes as unlocked.
  if (pet.IsHomeInReach()) return {};
  return "Reach the " + biome + " <size=70%>(" + Helpers::StringFormatBigDistance(pet.ReachNeeded()) +
         ")</size>";
}

}  // namespace omnira::PetTexts
