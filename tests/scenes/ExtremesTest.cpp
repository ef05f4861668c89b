/*
 * Fills the widgets with the longest texts and largest numbers that the game's own tables can
 * supply and looks for words that no longer fit. OpenRich loads a state, raises the player's
 * amounts and reopens the game so that screens start from them. LookAt then widens the amounts in
 * the labels, collects the blemishes and puts the texts back, and LookThrough does the same along
 * each scrolling list. Blemishes gather over a whole test and are reported when the fixture is
 * destroyed, so one bad widget doesn't hide the next.
 */
#include <cstdlib>
#include <limits>
#include <regex>

#include "GameFixture.h"
#include "ScreenChecks.h"
#include "columns/combos/CombinedLootDisplay.h"
#include "columns/loot/LootItemNotification.h"
#include "columns/records/WreckTemplate.h"
#include "columns/wrecks/ReportCard.h"
#include "engine/sdl/SoftPainter.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/ScrollView.h"
#include "engine/world/SceneDrawer.h"
#include "events/season/EventControllerForJinglesTwentyOne.h"
#include "events/season/pass/SeasonPass.h"
#include "foundation/Constants.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "foundation/definitions/PotionTemplate.h"
#include "missions/dormant/VisitorLetters.h"
#include "missions/mailbox/MessageController.h"
#include "missions/mailbox/MessageTickerMessage.h"
#include "missions/mailbox/MissionGenerator.h"
#include "missions/mailbox/TaskLetters.h"
#include "missions/quests/ActiveQuestDisplay.h"
#include "missions/quests/MilestoneMissionGenerator.h"
#include "missions/records/MessageBase.h"
#include "missions/records/PerformanceGoal.h"
#include "pets/care/AdvancedFoodAndToyController.h"
#include "pets/care/PetInspectionGui.h"
#include "pets/care/RequirementDisplay.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "pets/outfits/OutfitterUI.h"
#include "pets/records/AffinityLevel.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "prestige/levels/RealtimePrestigeUpAnimator.h"
#include "prestige/reset/OmniraGui.h"
#include "scenes/samples/ScreenSamples.h"
#include "session/input/InputManager.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/cards/UpgradeUnlockedNotification.h"
#include "upgrades/collection/CardCollectionGui.h"
#include "upgrades/launcher/ExperienceUpgradeNotification.h"
#include "upgrades/records/ExperienceBreakpoint.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {
namespace {

// Every amount that has a unit becomes the widest one that there is. Percentages don't get so far.
const std::string& WithWidestAmounts(const std::string& text) {
  // "1.5k" and "12q" become "808.08QQ", but "12k" stays, because k and m count as units only after
  // a decimal point. An amount directly before a percent sign is left alone.
  static const std::regex amount(R"(\b\d+(\.\d+[kmbtqQSonduDV]|[btqQonuDV])[tqQsSonVvTz]?\b(?!%))");
  // Many labels show the same text again and again, so each text goes through the expression once.
  // References into a std::map stay valid while it grows, so the result may be returned by
  // reference.
  static std::map<std::string, std::string> known;
  const auto [entry, isNew] = known.try_emplace(text);
  if (isNew) entry->second = std::regex_replace(text, amount, "808.08QQ");
  return entry->second;
}

// The longest names and the largest numbers, in the widgets that show them. What has a table of its own is
// tried where it lives: cards, enchantments, achievements, goals, teams, furniture, perks, focuses, maps and
// offers.
//
// EXTREMES_PICTURES=FOLDER shows the first sight of each blemish.
class ExtremesTest : public GameFixture {
 protected:
  // Reporting here gives one failure for each kind of blemish after the test has seen all that it
  // could.
  ~ExtremesTest() override {
    for (const auto& [widget, blemish] : blemishes_) ADD_FAILURE() << "blemish: " << blemish;
  }

  // More than anybody will have of all that is counted in whole numbers.
  void OpenRich(std::string_view state = "late-game") {
    Open(state);
    PlayerData& data = Data();
    data.BankedTickets = data.BankedDust = 888'888;
    data.OwnedJingle = data.TechnologyPoints = data.BankedOmniraPoints = 8.88e50;
    data.BankedGold = 8.88e50;
    data.TicketMachineLevel = 88;
    // The other states get just the amounts above, and the game is reopened with them. What
    // follows is for the late game, where inventory, trinkets and pets are there to be raised.
    if (state != "late-game") return Reopen();
    data.LifetimeCasts = 88'888;
    data.NextForcedRerav = 99'999;
    data.AccumulatorItemValue = data.AccumulatorTouchPower = data.AccumulatorBuildSpeed = 888'888;
    data.ProgressiveStatAttackPower = 8.88e14;
    data.CurrentAscensionIncomeMultiplier = 888'888;
    data.TotalActiveTime = data.TotalPassiveTime = 8.88e7;
    // Only counts that exist already are raised; nothing is added to the inventory.
    for (auto& [item, count] : data.Inventory) count = 8'888;
    for (auto& [trinket, count] : data.TrinketInventory) count = 888;
    for (auto& [name, pet] : data.PetStatuses) pet->TimesHatched = pet->PrimaryGeneratorCount = 888;
    // The screens are to read these amounts while they start, as they would from a real save, so
    // the changes are followed by a fresh start.
    Reopen();
  }

  void LookAt(const SceneObject& widget) {
    std::vector<std::pair<Label*, std::string>> texts;
    // The old texts are kept beside their labels, because the widget goes on being used after the
    // look and should find its own words again.
    for (Label* label : widget.AllBelow<Label>()) {
      texts.emplace_back(label, label->Text());
      label->SetText(WithWidestAmounts(label->Text()));
    }
    // What stands before the first quotation mark is the kind, so the same label with a hundred
    // different texts is reported once. The picture has to be taken here, while the wide amounts
    // are still in the labels.
    for (const std::string& blemish : FindBlemishes(widget))
      if (blemishes_.try_emplace(blemish.substr(0, blemish.find('"')), blemish).second) Picture(blemish);
    for (auto& [label, text] : texts) label->SetText(std::move(text));
  }

  // A window at a time.
  void LookThrough(const SceneObject& screen) {
    LookAt(screen);
    for (ScrollView* list : screen.AllBelow<ScrollView>()) {
      // An upright list of 1000 in a window of 400 has 600 more to show. It is seen at 0, at 400
      // and at 600, the last step being cut from 800 so that the window ends with the list.
      const Vec2 window = list->Object().Find<Rectangle>()->Size(), more = list->Content->Size() - window;
      const Vec2 start = list->Content->AnchoredPosition();
      for (float way = 0; way < (list->Upright ? more.Y + window.Y : more.X + window.X);) {
        // An upright list moves up with positive Y, a sideways one to the left with negative X.
        // The other coordinate stays as it was.
        list->Content->SetAnchoredPosition(list->Upright ? Vec2{start.X, std::min(way, more.Y)}
                                                         : Vec2{-std::min(way, more.X), start.Y});
        // The list gets a frame to settle at its new place before it is looked at.
        Frames(1);
        LookAt(screen);
        way += list->Upright ? window.Y : window.X;
      }
    }
  }

  static const Database& All() { return *Database::Get(); }
  static SceneObject& Hud() { return InputManager::Get()->Object(); }
  static SceneObject* Overlay() { return Bossman::Get()->FlasherCanvas.Get(); }

 private:
  static void Picture(const std::string& blemish) {
    // Unless the variable names a folder, no picture is drawn, and the test finds the same
    // blemishes.
    const char* folder = std::getenv("EXTREMES_PICTURES");
    if (!folder) return;
    std::string name = blemish.substr(0, blemish.find(' '));
    // The slashes of a widget's path would otherwise be taken for folders.
    std::ranges::replace(name, '/', '-');
    SoftPainter painter(int(Input::WindowSize().X), int(Input::WindowSize().Y));
    SceneDrawer::Draw(painter);
    painter.SavePng(std::string(folder) + '/' + name + ".png");
  }

  std::map<std::string, std::string> blemishes_;  // the first of each kind
};

class RichPlayerTest : public ExtremesTest, public testing::WithParamInterface<std::size_t> {};

TEST_P(RichPlayerTest, FindsRoomOnEveryScreenAndAllThroughItsLists) {
  const ScreenSample sample = ScreenSamples::All()[GetParam()];
  // These two states lie apart from the usual way, so a sample from there can't be moved to the
  // late game. A further face keeps its own state as well.
  const bool isOffTheWay = sample.From == "second-run" || sample.From == "before-ascension";
  const bool isFace = sample.Name.find(':') != std::string_view::npos;
  OpenRich(isOffTheWay || isFace ? sample.From : "late-game");
  sample.Open();
  // The waits add up: the screen is seen 1.5 seconds after opening and again at 9.5, when its
  // animations have had time to end.
  for (const double seconds : {1.5, 8.0}) {
    Seconds(seconds);
    for (qzCanvas* screen : qzCanvasManager::Get()->Object().AllBelow<qzCanvas>())
      if (sample.Name.starts_with(screen->Object().Name)) LookThrough(screen->Object());
  }
}

// The parameter is a position in the list of samples, and the function turns it into a readable
// test name. GoogleTest takes only letters, digits and underscores there, so the colon before a
// face has to be replaced.
INSTANTIATE_TEST_SUITE_P(ExtremesTest, RichPlayerTest,
                         testing::Range<std::size_t>(0, ScreenSamples::All().size()), [](const auto& each) {
                           std::string name(ScreenSamples::All()[each.param].Name);
                           std::ranges::replace_if(name, [](char c) { return !std::isalnum(c); }, '_');
                           return name;
                         });

TEST_F(ExtremesTest, EveryPetAtEveryLevelAndInEveryOutfit) {
  OpenRich();
  PetInspectionGui::Get()->ShowYourselfYouCoward(All().GetPetByName("Egghog"));
  Seconds(1);
  for (const auto& [name, pet] : All().PetLookup) {
    PetStatus& status = *Data().PetStatuses.At(name);
    // Every seventh level is tried. As 7 is odd, the levels 0, 7, 14 and 21 are odd and even by
    // turns, and the generator counts below are 0, 888, 0 and 888.
    for (int level = 0; level < int(pet->LevelDataList.size()); level += 7) {
      status.ActiveLoveLevel = level;
      status.PrimaryGeneratorPrestiges = status.SecondaryGeneratorPrestiges = level;
      status.PrimaryGeneratorCount = status.SecondaryGeneratorCount = level % 2 * 888;
      status.CurrentLove = 0;
      // The status is changed behind the screen's back, so the pet is set up again before each
      // look.
      PetInspectionGui::Get()->SetupForPet(*pet);
      Seconds(0.5);
      LookAt(PetInspectionGui::Get()->Object());
    }
  }
  OutfitterUI& outfitter = *OutfitterUI::Get();
  outfitter.ShowYourselfYouCoward(All().GetPetByName("Egghog"));
  Seconds(1);
  for (const auto& [name, pet] : All().PetLookup) {
    outfitter.SyncToPet(name);
    for (const OutfitDefinition* outfit : All().GetOutfitsForPet(*pet)) {
      outfitter.PreviewOutfit(*outfit);
      LookAt(outfitter.Object());
    }
  }
}

TEST_F(ExtremesTest, EveryFavouriteTreatAndAllEffectsAtOnce) {
  OpenRich();
  ScreenSamples::Named("PetInspectionGui:effects").Open();
  const PetTemplate& pet = All().GetPetByName("Egghog");
  PetStatus& status = *Data().PetStatuses.At("Egghog");
  // Food and toys go through the same steps. Each list of treats is paired with the address of the
  // map that holds the pet's liking for that kind.
  for (const auto& [treats, affinities] : {std::pair(All().GetFood(true), &status.FoodAffinityLevels),
                                           std::pair(All().GetToys(true), &status.ToyAffinityLevels)}) {
    for (const LootItemTemplate* treat : treats) {
      // Clearing first leaves the treat at hand as the one favourite of its kind.
      affinities->Clear();
      affinities->Set(treat->DisplayName, AffinityLevel::Perfect);
      AdvancedFoodAndToyController::MaybeProcAdvanced(*treat, pet, status);
      status.ActiveLoveLevel = 20;  // ambrosia takes them all
      PetInspectionGui::Get()->SetupForPet(pet);
      Seconds(0.5);
      LookAt(PetInspectionGui::Get()->Object());
    }
  }
}

TEST_F(ExtremesTest, EveryCardForSaleOrAwaitingRecovery) {
  OpenRich();
  for (const UpgradeStatus status : {UpgradeStatus::RaraUnlocked, UpgradeStatus::OwnedButInRecovery}) {
    // All cards the player has a status for get the same one, so a single walk through the list
    // shows them all in that state.
    for (auto& [card, owned] : Data().UpgradeStatus) owned = status;
    CardCollectionGui::Get()->ShowYourselfYouCoward();
    Seconds(1);
    LookThrough(CardCollectionGui::Get()->Object());
    // The collection is closed so that the second round opens it anew with the other status.
    Player.Tap("CardCollectionGui/CloseButton");
  }
}

TEST_F(ExtremesTest, EveryPetHatches) {
  Open("before-reset");
  EggHatchAnimator& hatch = *EggHatchAnimator::Get();
  for (const auto& [name, pet] : All().PetLookup) {
    hatch.ShowEggHatch(*pet, All().GetLootItemByName("Fantasy Egg"));
    hatch.QuickHooray();
    Seconds(5);
    LookAt(hatch.Object());
    Player.Tap("PlaceButton");
    // The next egg may come only when this show is over. If it never ends, the following pets
    // would fail for the same reason, so the test stops here.
    ASSERT_TRUE(FramesUntil([] { return !EggHatchAnimator::IsShown(); }));
  }
}

TEST_F(ExtremesTest, EveryPetWritesAndEveryQuestIsOnTheSign) {
  OpenRich();
  ScreenSamples::Named("MessageTickerMessage:tip").Open();
  Seconds(1);
  // One open message serves for all letters: each is put into it in place of the last.
  const auto read = [&](const MissionGenerator::Letter& letter) {
    MessageTickerMessage::Get()->GenericDefinerBasedSync(letter);
    Seconds(0.3);
    LookAt(MessageTickerMessage::Get()->Object());
  };
  for (const auto& [name, pet] : All().PetLookup) {
    read(VisitorLetters::GeneratePetMessageAsNovel(*pet));
    read(VisitorLetters::GeneratePetMessageReturning(*pet));
    read(VisitorLetters::GeneratePetFarewell(name, *Data().PetStatuses.At(name)));
  }
  // The generators are asked a hundred times, as one call shows just one of the letters they can
  // write. The first three rounds also take the milestones 0, 1 and 2, the others a quest from
  // TaskLetters.
  for (int each = 0; each < 100; ++each) {
    read(TaskLetters::GeneratePetMission());
    read(TaskLetters::GenerateVarazerod());
    read(TaskLetters::GenerateZuridar());
    const auto quest =
        each < 3 ? MilestoneMissionGenerator::GetMilestone(each) : TaskLetters::GenerateZazezu();
    read(quest);
    // The sign shows one line of the quest, its first, so the letter must have at least one
    // definer.
    const MessageDefiner& line = quest->definers.front();
    ActiveQuestDisplay::Get()->SetQuestText(
        PerformanceGoal::Of(line.ObservationCategory)
            .GetFormattedPerformanceTextForDefiner(line, false, true, false));
    LookAt(ActiveQuestDisplay::Get()->Object());
  }
}

TEST_F(ExtremesTest, EveryComboAloneAndInACrowd) {
  OpenRich();
  CombinedLootDisplay& batch = *CombinedLootDisplay::Get();
  // The batch is started once and not cleared in between, so the later combos are seen in a crowd
  // of the earlier ones.
  batch.StartBatch();
  for (int combos = 0; const auto& [id, combo] : All().BasicComboLookup) {
    // The contents are added 2 and 12 times by turns: twice for the first combo, twelve times for
    // the second.
    for (int times = 0; times < (combos % 2 ? 12 : 2); ++times)
      for (const LootItemTemplate* item : combo->CompiledContents) batch.AddLootItem(*item);
    Seconds(0.4);
    LookAt(batch.Object());
    // Once the first combo has made a row, that row is borrowed to show every combo by name with a
    // count of 999. This needs no loot and happens just once.
    if (combos++ == 0) {
      ComboGroupDisplay& row = *batch.LiveCGDs.back();
      for (const auto& [name, other] : All().ComboLookupByName) {
        row.TakeGroup({other, 999, 999 * other->GetEffectValue()});
        row.SetDisplayIndex(1, 2);
        LookAt(row.Object());
      }
    }
    // Twenty combos make the crowd; the names of all the others have been seen in the borrowed
    // row.
    if (combos == 20) break;
  }
}

TEST_F(ExtremesTest, EveryItemIsAskedForAndRisesWithinTheScreen) {
  OpenRich();
  auto& requirement = Layouts::Make<RequirementDisplay>(Overlay());
  for (const auto& [name, item] : All().LootItemTemplates) {
    // Items without a gold value are left out.
    if (item->GoldValue == 0) continue;
    requirement.SyncToPair(*item, 88);
    LookAt(requirement.Object());
    auto& notice = Layouts::Make<LootItemNotification>(Overlay());
    notice.Say("Platinum " + item->DisplayName + " Trinket");
    notice.Pop(1);
    // Completing the animation at once brings the notice to its last size. The width of the name
    // times that scale is what has to fit the screen.
    tween::Complete(&notice.Object());
    EXPECT_LE(notice.ItemNameMesh->Frame().Size().X * notice.Object().LocalScale().X, Constants::ScreenSize.X)
        << name;
  }
}

TEST_F(ExtremesTest, EveryBiomeHasItsReportCard) {
  OpenRich();
  for (const auto& [id, wreck] : All().WreckTemplates) {
    if (!wreck->IsProperWreck) continue;
    // The best result for this biome is set to 0 before the card opens, so that no record from the
    // loaded state has a say in what it shows.
    ThePlayer::Get()->SetSimpleStat("LIFETIME-Best" + wreck->WreckName + "ReportCard", 0);
    ReportCard::Get()->ShowYourselfYouCoward(*All().GetWreckByName(wreck->WreckName));
    // The finger goes down here and is lifted only after the look, so the card is seen with its
    // button held.
    Player.Press("ReportCard/CloseButton");
    Seconds(1);
    LookAt(ReportCard::Get()->Object());
    Player.Release();
    Seconds(0.5);
  }
}

TEST_F(ExtremesTest, EveryFightAndWhatItWins) {
  OpenRich();
  // The levels tried are 1, 9, 17 and so on up to the end of the table.
  for (int level = 1; level < int(All().AdvancementLevels.Size()); level += 8) {
    SendAllHome();
    Data().CurrentAdvancementLevel = level;
    // The animator is fetched in each round, because the Reopen at the end of the round before has
    // replaced the scene.
    RealtimePrestigeUpAnimator& show = *RealtimePrestigeUpAnimator::Get();
    show.ItsMorphinTime(level);
    Seconds(3);
    LookAt(show.Object());
    show.FightController->TriggerWin();
    // The buttons come one after the other, the second once the first has been released. Each is
    // held for three seconds, and the look falls into that time.
    for (const char* button : {"CollectRewardButton", "ActualCollectRewardButton"}) {
      Player.Press(button);
      Seconds(3);
      LookAt(show.Object());
      Player.Release();
    }
    Seconds(3);
    Reopen();
  }
}

TEST_F(ExtremesTest, TheResetCountsItsPointsAndOffersItsCards) {
  OpenRich();
  // With no card owned, all of them can still be offered, and the points are the largest that the
  // texts have to hold.
  Data().OmniraUpgradeStatus.Clear();
  Data().ActualOmniraPointsEarnedThisPrestige = 8.88e50;
  OmniraGui::Get()->DoPrestige();
  // One look a second follows the counting and the cards as they come. By the end there must be
  // something to press, or the show has got stuck on the way.
  for (int seconds = 0; seconds < 40; ++seconds, Seconds(1)) LookAt(OmniraGui::Get()->Object());
  EXPECT_FALSE(PressableButtons(OmniraGui::Get()->Object()).empty());
}

TEST_F(ExtremesTest, TheHudWithEveryPotion) {
  OpenRich();
  Seconds(1);
  LookAt(Hud());
  for (const auto& [name, potion] : All().PotionTemplateLookup) {
    // No potion is taken back before the next, so the row of effects can grow while the loop goes
    // on.
    BattlefieldFilter::Get()->ProcessPotion(*potion);
    Seconds(1);
    LookAt(Hud());
  }
}

TEST_F(ExtremesTest, EveryAnnouncement) {
  OpenRich();
  // The notice is set to full size, whatever size it has at that moment, and destroyed after the
  // look. Were it to stay, the search below might find the old notice instead of the new one.
  const auto lookOnce = [this](SceneObject& notice) {
    notice.SetLocalScale(1);
    LookAt(notice);
    notice.Destroy();
  };
  for (const auto& [name, card] : All().UpgradeTemplates) {
    UpgradeUnlockedNotification::Announce(*card, 0);
    Frames(2);
    lookOnce(Bossman::Get()->Object().FindBelow<UpgradeUnlockedNotification>()->Object());
  }
  for (const auto& [level, step] : All().ExperienceBreakpointLookup) {
    auto& notice = Layouts::Make<ExperienceUpgradeNotification>(Overlay());
    notice.Popper(step->TextToShow, step->SubtextToShow);
    lookOnce(notice.Object());
  }
  auto& season = *EventControllerForJinglesTwentyOne::Get();
  // The tiers have to be built before they can be walked through. Each has two rewards, and one
  // with an empty text is nothing to announce.
  season.CreateBattlepassTiers();
  for (const EventBattlepassTier& tier : season.BattlepassTiers)
    for (const GenericReward& reward : {tier.Top, tier.Bottom})
      if (!reward.RewardString.empty())
        lookOnce(GenericCentralNotification::SelfInstantiateAndGoWithText(SeasonPass::GetClaimText(reward))
                     .Object());
}

// The data ends forty powers of ten before the last unit. Beyond that nobody promises room, but the game goes
// on and its save can be read, where infinity counts as spoilt.
TEST_F(ExtremesTest, AmountsWithoutANameAndWithoutEnd) {
  for (const double amount : {1.2345678e250, std::numeric_limits<double>::infinity()}) {
    SCOPED_TRACE(amount);
    Open("late-game");
    // Infinity must not get into the multiplier: min gives 1e250, and divided by 1e45 that makes
    // 1e205.
    const double finite = std::min(amount, 1e250);
    Data().CurrentAscensionIncomeMultiplier = finite / 1e45;
    Reopen();
    for (const char* screen : {"AwayGui", "StatGui", "SimpleShop", "PetInspectionGui", "TechnologyGui",
                               "CheevoGui", "OmniraGui"}) {
      // Gold is set anew for each screen, as the game has been reopened since the last one. That
      // reopening is part of the test: the save with such an amount has to be readable.
      Data().BankedGold = Data().LifetimeGoldEarned = amount;
      ScreenSamples::Named(screen).Open();
      Seconds(3);
      for (const Label* label : Bossman::Get()->Object().AllBelow<Label>())
        EXPECT_FALSE(Contains(label->Text(), "NaN")) << label->Object().Name << " with " << screen;
      Reopen();
      if (amount == finite) EXPECT_GE(Data().BankedGold, amount) << screen;
    }
  }
}

}  // namespace
}  // namespace omnira
