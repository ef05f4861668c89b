/*
 * Runs the screen between two love projects. DoIt starts the routine Run, which completes the
 * current project, rolls up to two new ones and pops their cards in. A click leads to Choose,
 * which sends the card off, hands its project to the controller and closes the screen through
 * GoDormant. With nothing left to roll, Run tells the controller so and closes at once.
 */
#include "pets/dormant/LoveProjectGui.h"

#include <algorithm>

#include "engine/scene/Random.h"
#include "foundation/DelayedCalls.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

namespace {

// None where the player has them all.
const LoveProjectTemplate* LowestUnownedOf(int treeGroup) {
  // The smallest CardID wins, so within a group the projects are offered in the order of their
  // IDs.
  const LoveProjectTemplate* lowest = nullptr;
  for (const auto& [name, card] : Database::Get()->LoveProjectLookup) {
    if (card->TreeGroup != treeGroup || ThePlayer::Get()->HasGotLoveProject(name)) continue;
    if (!lowest || card->CardID < lowest->CardID) lowest = card;
  }
  return lowest;
}

// Resets a card that an earlier showing may have left moved, faded or shrunk. It ends at scale 0,
// so the caller has to scale it up.
void Show(LoveProjectDisplay& display, const LoveProjectTemplate& card, Vec2 place) {
  tween::Kill(&display.Object());
  tween::Kill(display.FadeGroup.Get());
  display.Object().SetActive(true);
  display.Object().SetLocalScale(0);
  display.Frame().SetAnchoredPosition(place);
  display.FadeGroup->SetAlpha(1);
  display.SyncTo(card);
}

}  // namespace

void LoveProjectGui::OnCreated() {
  // Each button passes its own card first and the other second.
  OptionOneDisplay->PurchaseButton->Clicked.Add(
      {this, [this] { Choose(*OptionOneDisplay, *OptionTwoDisplay); }});
  OptionTwoDisplay->PurchaseButton->Clicked.Add(
      {this, [this] { Choose(*OptionTwoDisplay, *OptionOneDisplay); }});
}

void LoveProjectGui::DoIt() {
  Object().SetActive(true);
  // Stops a run that is still going, and the delayed GoDormant that Choose may have started;
  // either would interfere with the new run.
  StopRoutines();
  Start(Run());
}

Routine LoveProjectGui::Run() {
  // GoDormant's fade switches the screen off at its end, so it must not outlive a reopening.
  tween::Kill(Darkener.Get());
  tween::FadeTo(Darkener.Get(), 0.4f, 0.3f);
  HideCards();
  RolledCards.clear();
  TutorialAreaHighligher::Get()->GracefulStop();
  // Awaited before the rolls, so that the finished project is already recorded when RollCard looks
  // for unowned ones.
  if (const auto current = ThePlayer::Get()->data.CurrentLoveProject) co_await Complete(*current);

  while (RolledCards.size() < 2) {
    const LoveProjectTemplate* card = RollCard();
    if (!card) break;
    RolledCards.push_back(card);
  }
  if (RolledCards.empty()) {
    Controller->UpdateToNoProject();
    co_return GoDormant();
  }
  // A lone card stands in the middle; two stand at -190 and 190, the second 0.2 s later.
  PopIn(*OptionOneDisplay, *RolledCards.front(), RolledCards.size() == 1 ? 0 : -190, 0);
  if (RolledCards.size() == 2) PopIn(*OptionTwoDisplay, *RolledCards.back(), 190, 0.2f);
}

Routine LoveProjectGui::Complete(LoveProjectTemplate project) {
  // Everything that counts is done before the first wait. If the routine is stopped later, only
  // the show is lost.
  ThePlayer::Get()->data.LoveProjectStatus.Set(project.CardName, true);
  BattlefieldFilter::Get()->RegisterPersistentEffect(project.CardName, project.CardFilterTag,
                                                     project.CardFilterValue);
  ThePlayer::Get()->Flush();

  const Ref<LoveProjectDisplay> display = CompletedLoveProjectDisplay;
  Show(*display, project, {0, 120});
  tween::ScaleTo(&display->Object(), 1, 0.3f).With(Ease::OutBack);
  CompletionParticles->SetActive(true);
  co_await Seconds{1};
  display->BounceDescription();
  co_await Seconds{2};
  tween::ScaleTo(&display->Object(), 0, 2);
  tween::MoveAnchoredTo(&display->Frame(), {0, 280}, 0.2f).With(Ease::OutCirc);
  tween::MoveAnchoredTo(&display->Frame(), {0, -100}, 0.4f).With(Ease::InCirc).Delay(0.4f);
  tween::FadeTo(display->FadeGroup.Get(), 0, 0.5f).Delay(0.2f);
  // Run goes on after 0.4 s while the card is still leaving: it drops from 0.4 s to 0.8 s and has
  // faded out at 0.2 + 0.5 = 0.7 s.
  co_await Seconds{0.4};
}

// Never two of one tree.
const LoveProjectTemplate* LoveProjectGui::RollCard() const {
  constexpr int MostTries = 200, TreeGroups = 10;
  // The tries are limited since a player who has every project would otherwise keep this looping.
  // A group that is already rolled or used up costs one try.
  for (int tries = 0; tries < MostTries; ++tries) {
    const int group = Random::Rules().Range(0, TreeGroups);
    if (std::ranges::count(RolledCards, group, &LoveProjectTemplate::TreeGroup) > 0) continue;
    if (const LoveProjectTemplate* card = LowestUnownedOf(group)) return card;
  }
  return nullptr;
}

void LoveProjectGui::PopIn(LoveProjectDisplay& display, const LoveProjectTemplate& card, float x,
                           float delay) {
  Show(display, card, {x, 100});
  // Choose has hidden both buttons the last time.
  display.PurchaseButton->Object().SetActive(true);
  tween::ScaleTo(&display.Object(), 0.8f, 0.6f).With(Ease::OutBack).Delay(delay);
}

void LoveProjectGui::Choose(LoveProjectDisplay& chosen, LoveProjectDisplay& other) {
  // Both buttons go first, so that no second choice can be made while the cards leave.
  chosen.PurchaseButton->Object().SetActive(false);
  other.PurchaseButton->Object().SetActive(false);
  tween::FadeTo(other.FadeGroup.Get(), 0, 0.1f);
  // The project is copied into the callback, so it doesn't depend on what the card shows when the
  // flight ends.
  tween::MoveAnchoredTo(&chosen.Frame(), {-280, 560}, 0.4f).OnEnd({this, [this, card = chosen.MyTemplate] {
                                                                     Controller->StartNewProject(card);
                                                                   }});
  tween::ScaleTo(&chosen.Object(), 1.4f, 0.25f).With(Ease::OutCirc);
  tween::ScaleTo(&chosen.Object(), 0, 0.4f).With(Ease::InCirc);
  tween::FadeTo(chosen.FadeGroup.Get(), 0, 0.7f);
  Start(Helpers::CallThisMethodInSeconds([this] { GoDormant(); }, 0.4));
}

void LoveProjectGui::GoDormant() {
  tween::Kill(Darkener.Get());
  // The cards and the screen stay active until the darkener has faded, or the fade would not be
  // seen.
  tween::FadeTo(Darkener.Get(), 0, 0.2f).OnEnd({this, [this] {
                                                  HideCards();
                                                  Object().SetActive(false);
                                                }});
}

void LoveProjectGui::HideCards() {
  for (SceneObject* part : {&CompletedLoveProjectDisplay->Object(), &OptionOneDisplay->Object(),
                            &OptionTwoDisplay->Object(), CompletionParticles.Get()})
    part->SetActive(false);
}

}  // namespace omnira
