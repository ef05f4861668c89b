/*
 * Puts pets on the island, takes them off, and keeps the building and the occupancy display in
 * step. InitialiseIsland brings back the visits that still run; later arrivals come through
 * SimpleSpawnPet, which first frees a place if it must. Both, and the party guests as well, end in
 * SpawnPetAtHardpoint, while GoHomePet is its counterpart for visitors. Visitors and guests stand
 * in separate maps, so a party can end without ending a visit.
 */
#include "pets/island/IslandManager.h"

#include <algorithm>
#include <memory>

#include "engine/scene/Log.h"
#include "engine/tween/Tween.h"
#include "engine/world/Caption.h"
#include "engine/world/Sprite.h"
#include "foundation/Collections.h"
#include "foundation/DelayedCalls.h"
#include "foundation/Helpers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/mailbox/MessageController.h"
#include "missions/records/Lessons.h"
#include "pets/care/PetInspectionGui.h"
#include "pets/island/HardpointManager.h"
#include "pets/island/TheTree.h"
#include "pets/records/IslandElement.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "pets/treehouse/TreehouseManager.h"
#include "shell/bus/EventPublisher.h"
#include "shell/bus/StringEvents.h"
#include "shell/input/DeveloperKeys.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

constexpr int BareCapacity = 4;
constexpr float VisitorScale = 0.26f * 1.5f, PartyGuestScale = 0.18f * 1.5f;
constexpr float ConfettiScale = 13, ConfettiSeconds = 0.5f;

bool IsBuilt(IslandElement element) {
  return ThePlayer::Get()->GetIslandElementAvailable(int(element));
}

CreatureIslandActor* ActorAmong(const OrderedMap<std::string, Ref<CreatureIslandActor>>& actors,
                                std::string_view petName) {
  const Ref<CreatureIslandActor>* actor = actors.Find(petName);
  return actor ? actor->Get() : nullptr;
}

// Shares ownership of the status, so it stays valid while a list of these is walked, whatever
// happens to the player's own map.
struct KnownPet {
  const PetTemplate* Pet;
  std::shared_ptr<PetStatus> Status;
};

// A list of its own, since the player may meet more pets while it is walked.
std::vector<KnownPet> PetsOfPlayer() {
  std::vector<KnownPet> pets;
  for (const auto& [name, status] : ThePlayer::Get()->data.PetStatuses)
    if (const PetTemplate* pet = Database::Get()->PetLookup.Get(name)) pets.push_back({pet, status});
  return pets;
}

void CountHatchedEgg() {
  ThePlayer::Get()->IncrementSimpleMaximumStat(Counters::EggsHatched);
  ThePlayer::Get()->IncrementSimpleMaximumStat(Counters::LifetimeEggsHatched);
  // Sent after both counts are raised, so a listener reads the new numbers.
  EventPublisher::Get()->FireStringEvent("EggHatched");
}

// IslandLife asks for the same lesson: its tip about wandering pets is held back until this one
// has been viewed.
void ExplainLeavingOnce() {
  MessageController::Get()->SendTipOnce(
      Lessons::TipGoHome,
      "Pets will leave your island after a while, or to make room for another pet. See if you can increase "
      "your island Capacity");
}

}  // namespace

void IslandManager::InitialiseIsland() {
  EventPublisher::Get()->SimpleStringEvent.Add({this, &IslandManager::HearEvent});
  TreehouseManager::Get()->InitYourself();
  // Has to come before the pets, since the platforms are set up in it and each pet is then placed
  // on one.
  LoadExistingArchitecture();
  for (const auto& [pet, status] : PetsOfPlayer()) {
    if (status->VisitTimeRemaining <= 0) continue;
    NeoHardpoint& platform = HardpointManager::Get()->GetHardpointForIndex(status->OccupiedHardpointIndex);
    SpawnPetAtHardpoint(*pet, *status, platform, false, false, false);
  }
  SpreadOut();  // after an Omnira reset all stand on the ground
  UpdateCapacityDisplay();
  UpdateTributes();
}

void IslandManager::ReevaluateHardpoints() {
  LoadExistingArchitecture();
  // Has to come second: the capacity counts the parts of the building that are switched on, and
  // the line above switches them.
  UpdateCapacityDisplay();
}

void IslandManager::SpreadOut() {
  const HardpointManager& platforms = *HardpointManager::Get();
  for (const auto& [name, actor] : LiveActors) {
    if (!platforms.HasRoomInsteadOf(*actor->HomeHardpoint)) continue;
    NeoHardpoint& platform = platforms.GetRandomHardpointWithSpace();
    // Saved with the status too, so that InitialiseIsland puts the pet on the same platform next
    // time.
    ThePlayer::Get()->SafeGetPetStatus(name)->OccupiedHardpointIndex = platform.HardpointIndex;
    actor->MoveHouse(platform);
  }
}

void IslandManager::LoadExistingArchitecture() {
  using enum IslandElement;
  HardpointManager::Get()->SetHardpointsBasedOnRooms();
  for (const Ref<SceneObject>& object : ParapetDisablers) object->SetActive(!IsBuilt(Parapet));
  // The highest part decides: with both Loft and Annexe built the height is 3, not 2.
  TheTree::Get()->SetHeight(IsBuilt(Annexe) ? 3 : IsBuilt(Loft) ? 2 : 1);
  TreehouseParent->SetActive(IsBuilt(Treehouse));
  LoftConversionParent->SetActive(IsBuilt(Loft));
  AnnexeParent->SetActive(IsBuilt(Annexe));
  ParapetParent->SetActive(IsBuilt(Parapet));
}

void IslandManager::UpdateTributes() {
  const std::string tier = ThePlayer::Get()->data.TributeTiers.Get(Helpers::FirstLeague);
  const bool isEarned = tier == "Gold" || tier == "Platinum" || tier == "Diamond";
  GenesisTribute->Object().SetActive(isEarned);
  if (isEarned) GenesisTribute->SetPicture(tier + "Genesis");
}

void IslandManager::HearEvent(std::string_view event) {
  if (event == StringEvents::PetCapacityChanged) UpdateCapacityDisplay();
}

int IslandManager::GetCurrentCapacity() const {
  // Each part that is switched on counts as one place; the treehouse adds none. Without a bonus,
  // the loft and the annexe make 4 + 1 + 1 = 6.
  return Stat(FilterRequest::PetBonusCapacity, BareCapacity) + LoftConversionParent->ActiveSelf() +
         AnnexeParent->ActiveSelf() + ParapetParent->ActiveSelf();
}

void IslandManager::UpdateCapacityDisplay() {
  CapacityDisplay->SetText(PlainText(ThePlayer::Get()->GetFavouriteAwareOccupancy()) + "/" +
                           PlainText(GetCurrentCapacity()));
}

std::vector<std::string> IslandManager::VisitorNames() const {
  // Copies of the names, so a caller can send pets home while walking the list.
  std::vector<std::string> names;
  for (const auto& [name, actor] : LiveActors) names.push_back(name);
  return names;
}

CreatureIslandActor* IslandManager::GetActorFor(std::string_view petName) const {
  CreatureIslandActor* visitor = ActorAmong(LiveActors, petName);
  return visitor || !InParty ? visitor : ActorAmong(FairweatherPartyActors, petName);
}

void IslandManager::SimpleSpawnPet(const PetTemplate& pet, PetStatus& status, bool animate, bool isNewPet) {
  // A pet that is here already leaves first. That sets its visit time to -1, without which
  // SpawnPetAtHardpoint would take the old visit for a running one and begin no new one.
  if (YouGotAnyOfThem(pet.PetName)) GoHomePet(pet.PetName, status);
  // A party guest that becomes a visitor gives up its guest actor; otherwise the pet would be on
  // the island twice.
  if (CreatureIslandActor* guest = ActorAmong(FairweatherPartyActors, pet.PetName)) {
    guest->Object().Destroy();
    FairweatherPartyActors.Remove(pet.PetName);
  }
  // A favourite needs none.
  if (!ThePlayer::Get()->IsThisAFavouritePet(pet.PetName) && IsIslandAtCapacity()) MakeRoom();
  SpawnPetAtHardpoint(pet, status, HardpointManager::Get()->GetRandomHardpointWithSpace(), animate, isNewPet,
                      false);
}

void IslandManager::MakeRoom() {
  ThePlayer& player = *ThePlayer::Get();
  std::string leaving;
  std::shared_ptr<PetStatus> shortest;
  for (const auto& [name, actor] : LiveActors) {
    if (player.IsThisAFavouritePet(name)) continue;
    const std::shared_ptr<PetStatus> status = player.SafeGetPetStatus(name);
    // Keeps the smallest time found so far. Of two pets with the same time left, the one that
    // comes first in the map is chosen.
    if (shortest && status->VisitTimeRemaining >= shortest->VisitTimeRemaining) continue;
    leaving = name;
    shortest = status;
  }
  // With none but favourites on the island nobody leaves, and the caller lets the newcomer in all
  // the same.
  if (!shortest) return;
  GoHomePet(leaving, *shortest);
  ExplainLeavingOnce();
}

void IslandManager::SpawnPetAtHardpoint(const PetTemplate& pet, PetStatus& status, NeoHardpoint& platform,
                                        bool animate, bool isNewPet, bool isSpecialEphemeral) {
  ThePlayer& player = *ThePlayer::Get();
  // A visit brought back at the start still has time left and isn't counted again. Party guests
  // begin no visit at all, so their status keeps them at home.
  if (status.VisitTimeRemaining <= 0 && !isSpecialEphemeral) {
    player.IncrementSimpleMaximumStat(Counters::LifetimePetVisits);
    player.AddPetToIsland(pet, platform.HardpointIndex);
  }
  status.RecalculateGeneratorRates(pet);
  // A random first wait, so that pets who are brought back together don't all earn at the same
  // moment.
  status.TimeUntilNextCurrencyGenerationEvent = float(Random::Rules().Range(1, 15));
  if (!isSpecialEphemeral) {
    if (animate) Jukebox::Get()->Play("smoke_whoosh_30");
    if (isNewPet) CountHatchedEgg();
  }

  CreatureIslandActor& actor = CreatureIslandActor::Create(pet, &Object());
  actor.IslandScaleParent->SetLocalScale(isSpecialEphemeral ? PartyGuestScale : VisitorScale);
  actor.IsSpecialEphemeral = isSpecialEphemeral;
  actor.Object().Name =
      PlainText(++spawnIndex_) + "/CAL/" + pet.PetName + "/e" + (isSpecialEphemeral ? "True" : "False");
  (isSpecialEphemeral ? FairweatherPartyActors : LiveActors).Set(pet.PetName, &actor);
  // The actor is in its map by now, so whatever this call sets off can find it by name.
  actor.Spawn(platform, status, animate);

  UpdateCapacityDisplay();
  player.RegisterSimpleMaximumStat(Counters::LifetimeBestPetsOnIsland, int(LiveActors.Size()));
}

void IslandManager::GoHomePet(std::string_view petName, PetStatus& status) {
  const std::string name(petName);  // which may have been the key that is removed
  // Returns before the status is touched, so a caller that needs the visit ended in any case has
  // to see to that.
  if (!LiveActors.Has(name))
    return Log::Error("Asked to GoHome " + name + " but dont have an actor for them");
  const Ref<CreatureIslandActor> actor = LiveActors.At(name);
  if (!actor)
    return Log::Error(
        "Hmm, somehow I've got a live actor with no pet attached. that definitley shouldnt happen");

  actor->GoHomeEffects();
  actor->Object().Destroy();
  LiveActors.Remove(name);
  PetInspectionGui::NotifyPetLeaves(name);
  status.VisitTimeRemaining = -1;
  BattlefieldFilter::Get()->ForceExpireBuffsForPet(name);
  // Comes last, when the map, the visit time and the pet's buffs have all been brought up to date.
  UpdateCapacityDisplay();
}

void IslandManager::DingDong() {
  // The room is counted once, but the list is made anew each time, so a pet that has just come
  // drops out of it. With 3 free places and 2 known pets at home, both come and the third turn
  // returns.
  for (int room = GetUnoccupiedCapacity(); room > 0; --room) {
    std::vector<KnownPet> atHome = PetsOfPlayer();
    std::erase_if(atHome, [&](const KnownPet& known) {
      return !known.Status->Discovered || YouGotAnyOfThem(known.Pet->PetName);
    });
    if (atHome.empty()) return;
    const auto [pet, status] = GetRandom(atHome);
    SimpleSpawnPet(*pet, *status, true, false);
  }
}

// IslandLife calls this in step after step while the love is enough, so repeated calls are the
// normal case.
void IslandManager::NotifyLevelUpPending(const PetTemplate& pet, PetStatus& status) {
  if (!status.CanLevelUp(pet)) return;
  if (CreatureIslandActor* actor = ActorAmong(LiveActors, pet.PetName))
    actor->HeyDidYouKnowYouAreEligibleForLevelUp();
  else
    Log::Info(pet.PetName + " could level up, but isn't on the island");
}

void IslandManager::PetLeveledUp(std::string_view petName) {
  if (CreatureIslandActor* actor = ActorAmong(LiveActors, petName)) actor->LevelUpDone();
}

void IslandManager::ResumePets() {
  for (const auto& [name, actor] : LiveActors) actor->ResumeWander();
}

void IslandManager::DoPostBuffChecks() {
  const auto maybeStart = [this](const std::shared_ptr<Buff>& buff) {
    if (buff->FriendlyName == PartyBuffName) StartTheParty();
  };
  for (const auto& [identifier, buff] : ThePlayer::Get()->data.ActiveBuffs) maybeStart(buff);
  BattlefieldFilter::Get()->BuffRegistered.Add(
      {this, [maybeStart](const std::shared_ptr<Buff>& buff, const Buff*) { maybeStart(buff); }});
}

void IslandManager::StartTheParty() {
  if (InParty) return;
  InParty = true;
  for (const auto& [pet, status] : PetsOfPlayer())
    if (status->Discovered && status->VisitTimeRemaining < 0) InviteToParty(*pet, *status);
  for (const auto& [name, actor] : LiveActors) actor->GoPartyDance();

  // If the last party is still fading out, its tween would go on shrinking the confetti and then
  // hide it in the middle of the new party.
  tween::Kill(PartyParticles.Get());
  PartyParticles->SetActive(true);
  PartyParticles->SetLocalScale(0);
  tween::ScaleTo(PartyParticles.Get(), ConfettiScale, ConfettiSeconds);
  Jukebox::Get()->CueParty();
}

void IslandManager::InviteToParty(const PetTemplate& pet, PetStatus& status) {
  SpawnPetAtHardpoint(pet, status, HardpointManager::Get()->GetHardpointForPartyGuest(), true, true, true);
  CreatureIslandActor* guest = FairweatherPartyActors.At(pet.PetName).Get();
  guest->Start(Helpers::CallThisMethodInSeconds([guest] { guest->GoPartyDance(); }, 1));
}

void IslandManager::StopTheParty() {
  // From here on GetActorFor no longer answers with guests, whose actors are destroyed below.
  InParty = false;
  Jukebox::Get()->StopParty();
  tween::Kill(PartyParticles.Get());
  tween::ScaleTo(PartyParticles.Get(), 0, ConfettiSeconds).OnEnd({this, [this] {
                                                                    PartyParticles->SetActive(false);
                                                                  }});

  // No GoHomePet for them: they stand in no visitor map and their visit time was below zero all
  // along, so removing the actors is enough.
  for (const auto& [name, guest] : FairweatherPartyActors) guest->Object().Destroy();
  FairweatherPartyActors.Clear();
  for (const auto& [name, actor] : LiveActors) actor->StopPartyDance();
  ResumePets();
}

void IslandManager::OnStep() {
  if (DeveloperKeys::Pressed(Key::Up)) TreehouseManager::ThrowParty(60);
}

}  // namespace omnira
