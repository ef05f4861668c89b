/*
 * Tells what a turn achieved by comparing two snapshots of the player's record. Note takes a
 * Glance, lets Compare count the differences as deeds of the screen in the earlier one, and keeps
 * the new one for the next call. Finds from furniture are counted apart, by what lies on the
 * island.
 */
#include "whole/Deeds.h"

#include <utility>

#include "engine/scene/Scenes.h"
#include "events/season/shop/JingleShoppe.h"
#include "focus/records/FocusItem.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTeamTemplate.h"
#include "pets/treehouse/IslandFurnitureDisplay.h"
#include "pets/treehouse/LiveDropper.h"
#include "prestige/ascension/AscensionGui.h"
#include "prestige/records/CheevoTemplate.h"
#include "state/player/ThePlayer.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {
namespace {

// Each work of the forge leaves a focus so much less stable.
constexpr std::pair<int, const char*> Works[] = {
    {4, "twisted"}, {5, "excised"}, {10, "imbued"}, {15, "elevated"}};

template <class Statuses, class Status>
int Count(const Statuses& statuses, Status wanted) {
  int count = 0;
  for (const auto& [key, status] : statuses) count += status == wanted;
  return count;
}

}  // namespace

void Deeds::Note(const std::string& screen) {
  NoteFurniture();
  const bool isAway = screen.starts_with('(');
  // Names in brackets, such as "(at home)", are no screens. Two in a row leave nothing to compare,
  // but the first one after a screen must go on, since it shows what the last turn there did.
  if (isAway && last_.Screen.empty()) return;
  Glance now = Take(screen);
  Compare(last_, now);
  // An empty Glance names no screen, so the next Compare counts nothing, and what changes while
  // away is credited to no screen.
  last_ = isAway ? Glance() : std::move(now);
}

// What it has made lies on the island for a while.
void Deeds::NoteFurniture() {
  std::set<std::string> droppers;
  for (const LiveDropper* drop : Scenes::AllComponents<LiveDropper>())
    droppers.insert(drop->Object().Parent()->Find<IslandFurnitureDisplay>()->MyBT->BuildingActiveBehaviour);
  // Several things from one dropper count once, however many turns they lie there. It counts again
  // only after a note that found none of them.
  for (const std::string& dropper : droppers)
    if (!droppers_.contains(dropper)) ++Counts["found something of a " + dropper];
  droppers_ = std::move(droppers);
}

Deeds::Glance Deeds::Take(const std::string& screen) {
  const PlayerData& data = ThePlayer::Get()->data;
  Glance glance{.Screen = screen,
                .Cards = std::size_t(Count(data.UpgradeStatus, UpgradeStatus::Purchased)),
                .Maps = data.MapStack.size(),
                .Tickets = data.BankedTickets,
                .Dust = data.BankedDust,
                .Teams = Count(data.PetTeamStati, PetTeamStatus::Claimed),
                .Achievements = Count(data.CheevStati, CheevStatus::Claimed),
                .SeasonXp = data.CurrentEventXP,
                .SeasonPurchases = screen == "EventShopGui" ? JingleShoppe::Purchases() : 0};
  // Without the screen this stays 0, so closing it is never taken for a choice.
  if (AscensionGui::IsShown()) glance.Heirlooms = AscensionGui::Get()->SelectedCarryOvers.size();
  for (const auto& [name, status] : data.PetStatuses) glance.Outfits += status->GetActiveOutfit(name);
  for (const std::string& name : {data.FavouritePet1, data.FavouritePet2, data.FavouritePet3}) {
    glance.Favourites += !name.empty();
    glance.FavouriteNames += name;
  }
  // The shared pointers keep each focus alive until the next comparison, even if it has left its
  // slot by then.
  for (const auto& [key, focus] : data.FocusInventorySlots)
    if (focus) glance.Instabilities[focus] = focus->Instability;
  return glance;
}

void Deeds::Compare(const Glance& before, const Glance& after) {
  // The deed belongs to the screen before the turn, and one call adds at most 1, however many
  // cards or maps were gained.
  const auto count = [&](const char* screen, const char* deed, bool isDone) {
    if (before.Screen == screen && isDone) ++Counts[deed];
  };
  const bool isClosed = after.Screen != before.Screen;
  count("SimpleShop", "bought a card in the shop", after.Cards > before.Cards);
  count("RaraGui", "bought from the merchant", after.Tickets < before.Tickets);
  count("CardCollectionGui", "bought a card in the collection",
        after.Cards > before.Cards && after.Tickets < before.Tickets);
  count("SingularMapSelector", "kept a map", after.Maps > before.Maps);
  // Leaving without one map more is taken as a sale. While the screen stays open, nothing is
  // decided.
  count("SingularMapSelector", "sold a map", isClosed && after.Maps == before.Maps);
  count("OutfitterUI", "changed an outfit", after.Outfits != before.Outfits);
  count("FavouritePetSelectionGui", "picked a favourite", after.Favourites > before.Favourites);
  count("FavouritePetSelectionGui", "changed a favourite",
        after.Favourites == before.Favourites && after.FavouriteNames != before.FavouriteNames);
  count("PetTeamGui", "claimed a team", after.Teams > before.Teams);
  count("CheevoGui", "claimed an achievement", after.Achievements > before.Achievements);
  count("GetTicketsGui", "cracked the ticket machine", after.Tickets > before.Tickets);
  count("AscensionGui", "chose an heirloom", after.Heirlooms > before.Heirlooms);
  count("QuizUI", "finished a quiz", isClosed);
  count("EventBattlepassGui", "earned eXP", after.SeasonXp != before.SeasonXp);
  count("EventShopGui", "bought for jingles", after.SeasonPurchases > before.SeasonPurchases);
  count("FocusForgeGui", "sacrificed", after.Dust > before.Dust);
  // Holds the living focus against the number saved before the turn: from 10 to 15 is a gain of 5,
  // thus "excised". A focus gained since then isn't looked at.
  for (const auto& [focus, instability] : before.Instabilities)
    for (const auto& [added, deed] : Works)
      count("FocusForgeGui", deed, focus->Instability == instability + added);
}

}  // namespace omnira
