/*
 * Tests support's two ways to help a player: fetching something by a code, and mailing the
 * player's record. A test enters a code in SupportGui, a Server with a prepared answer plays the
 * store, and the reply turns into letters, a question whether to replace the save, or a message
 * that nothing was found. Replacing the save restarts the game, so those tests wait for its scenes
 * before they look at the data. For the mail, Decode undoes the packing step by step and the
 * result is compared with the live data.
 */
#include <fstream>
#include <nlohmann/json.hpp>
#include <sodium.h>
#include <zlib.h>

#include "GameFixture.h"
#include "ScreenChecks.h"
#include "engine/device/Answers.h"
#include "engine/device/Device.h"
#include "engine/device/Server.h"
#include "engine/input/Keyboard.h"
#include "engine/store/Bson.h"
#include "engine/store/DevicePrefs.h"
#include "engine/store/KeyFiles.h"
#include "engine/store/Packing.h"
#include "foundation/Texts.h"
#include "missions/Operator.h"
#include "scenes/ReadyStates.h"
#include "service/support/SupportGui.h"
#include "service/support/SupportSaveDump.h"
#include "shell/dialogs/MessageBox.h"
#include "shell/dialogs/SingleOptionBox.h"
#include "shell/dialogs/YesNoBox.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/player/PendingGains.h"

namespace omnira {
namespace {

constexpr char ScrambleKey[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZ012";

std::string FromBase64(std::string_view text, int variant) {
  std::string bytes(text.size(), 0);
  std::size_t size = 0;
  EXPECT_EQ(sodium_base642bin(reinterpret_cast<unsigned char*>(bytes.data()), bytes.size(), text.data(),
                              text.size(), nullptr, &size, nullptr, variant),
            0);
  return bytes.substr(0, size);
}

// As support would read it.
nlohmann::json Decode(std::string_view dump) {
  // The dump is BSON in ordinary Base64, scrambled with the key, gzipped behind a length of four
  // bytes, then put in Base64 that fits a link. The layers come off in reverse order.
  std::string packed = FromBase64(dump, sodium_base64_VARIANT_URLSAFE_NO_PADDING);
  std::size_t length = 0;
  // The length has its lowest byte first: 44, 1, 0, 0 gives 1 * 256 + 44 = 300. Without the cast,
  // a byte above 127 could count as negative.
  for (int byte = 3; byte >= 0; --byte) length = length * 256 + static_cast<unsigned char>(packed[byte]);
  std::string scrambled(length, 0);
  z_stream stream{};
  stream.next_in = reinterpret_cast<Bytef*>(packed.data() + 4);
  stream.avail_in = uInt(packed.size() - 4);
  stream.next_out = reinterpret_cast<Bytef*>(scrambled.data());
  stream.avail_out = uInt(length);
  // Adding 16 makes zlib expect a gzip header. The buffer has just the announced length, so
  // reaching the stream's end also shows that this length isn't too small.
  inflateInit2(&stream, 16 + MAX_WBITS);
  EXPECT_EQ(inflate(&stream, Z_FINISH), Z_STREAM_END);
  inflateEnd(&stream);
  // Using xorIt a second time with the same key undoes the first.
  return nlohmann::json::from_bson(FromBase64(xorIt(scrambled, ScrambleKey), sodium_base64_VARIANT_ORIGINAL));
}

struct Mailer final : Links {
  void DoOpen(const std::string& address) override { Opened = address; }
  std::string Opened;
};

class SupportTest : public GameFixture {
 protected:
  SupportTest() {
    Open("before-reset");
    Device::Forms().Http = OnlineHttp("http");
    SupportGui::Get()->ShowYourselfYouCoward();
  }

  void Enter(std::string_view code) {
    Seconds(0.3);
    Player.Tap("RecoveryButton");
    ASSERT_EQ(Keyboard::Now(), Keyboard::State::Typing);
    Keyboard::Type(code);
    Keyboard::Finish();
    Seconds(0.4);
  }
  void Fetch(const std::string& answer) {
    const Server store(answer);
    Configuration::Get().MotdStoreBaseUrl = store.Site;
    Enter("A1-b_2");
  }
  void FetchBody(const std::string& body) { Fetch("HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n" + body); }
  void ExpectNothingFound() {
    ASSERT_TRUE(MessageBox::IsShown());
    EXPECT_TRUE(Contains(MessageBox::Get()->MessageMesh->Text(), "No recovery data found"));
    Player.Tap("MessageBox/AffirmButton");
    Seconds(0.3);
  }
  static bool IsAlone() { return SupportGui::IsShown() && qzCanvasManager::Get()->CanvasStack.size() == 1; }
  void WaitForNewStart() {
    DevicePrefs::Set("DoneInitialPrivacy", 1);
    DevicePrefs::Set("HasDoneIntro", 1);
    Player.WaitForScene("PregameScene");
    Player.WaitForScene("MainScene");
  }

  const Operator TheOperator;
};

TEST_F(SupportTest, NewGrantsBecomeLettersAndCloseItOnce) {
  // Two grants are signed for this player's id and the middle one isn't signed at all, so just two
  // letters may arrive.
  const std::string grants = ToJson(std::vector{TheOperator.Sign({.id = "a", .GT = 1, .GV = 20}, Data().id),
                                                MotdGrant{.id = "forged", .GT = 1, .GV = 999},
                                                TheOperator.Sign({.id = "b", .GT = 2, .GV = 1}, Data().id)});
  const std::size_t letters = Data().ActiveMessages.size();
  FetchBody(grants);
  EXPECT_FALSE(SupportGui::IsShown());
  SupportGui::Get()->ShowYourselfYouCoward();
  for (const std::string& nothingNew : {grants, std::string("[]")}) FetchBody(nothingNew);
  EXPECT_TRUE(IsAlone());
  EXPECT_EQ(Data().ActiveMessages.size(), letters + 2);
}

TEST_F(SupportTest, WhatIsNoSaveChangesNothing) {
  const std::string id = Data().id, save = ToJson(ReadyStates::Get("cast-ten"));
  for (const std::string& body :
       {std::string(), save.substr(0, save.size() / 2), std::string("{}"), std::string("null"),
        std::string(R"({"id": "x", "SerializationVersion": 8})"),
        std::string(R"({"id": "x", "LifetimeCasts": 50, "SerializationVersion": 9})")}) {
    SCOPED_TRACE(body.substr(0, 60));
    FetchBody(body);
    ExpectNothingFound();
  }
  Fetch("HTTP/1.1 404 Not Found\r\nConnection: close\r\n\r\n<html>Not found</html>");
  ExpectNothingFound();
  for (const char* code : {"", "../other", "a b", "a?b"}) {
    Enter(code);
    ExpectNothingFound();
  }

  // 9 << 20 makes 9,437,184 spaces. Unlike the cases above, this one brings up no message:
  // SupportGui stays the only screen.
  FetchBody(std::string(9 << 20, ' '));
  EXPECT_TRUE(IsAlone()) << "too long";
  // The body is a whole save but shorter than the length promised, so only the missing bytes can
  // give it away.
  Fetch("HTTP/1.1 200 OK\r\nContent-Length: 99999999\r\n\r\n" + save);
  EXPECT_TRUE(IsAlone()) << "cut off";
  EXPECT_EQ(Data().id, id);
}

TEST_F(SupportTest, TheGameGoesOnWhileNoAnswerComes) {
  const Server sleeper("");
  Configuration::Get().MotdStoreBaseUrl = sleeper.Site;
  // Lets game time run on while the request is open. The setting is shared, so it is put back to
  // true below.
  Answers::WaitForWork = false;
  const double played = Data().TotalActiveTime;
  Enter("code");
  Seconds(2);
  EXPECT_GT(Data().TotalActiveTime, played + 1);
  Player.Tap("SupportGui/CloseButton");
  Device::Forms().Http = OfflineHttp();
  Answers::WaitForWork = true;
  Seconds(0.5);
  EXPECT_FALSE(qzCanvasManager::Get()->IsLive());
}

TEST_F(SupportTest, ASaveReplacesThePlayersOnlyAfterYes) {
  PlayerData young = ReadyStates::Get("cast-ten");
  young.LifetimeCasts = 7;
  const std::string own = Data().id;
  // This gain is promised but not yet in the data. It has to be in the player's own save that is
  // left behind, which the last check reads from its file.
  PendingGains::Get()->Promise([] { Data().BankedTickets = 4711; });
  FetchBody(ToJson(young));
  EXPECT_EQ(FindBlemishes(YesNoBox::Get()->Object()), std::vector<std::string>());
  Player.Tap("YesNoBox/NegatoryButton");
  EXPECT_EQ(Data().id, own);

  FetchBody(ToJson(young));
  Player.Tap("YesNoBox/AffirmButton");
  WaitForNewStart();
  EXPECT_EQ(Data().LifetimeCasts, 7);
  EXPECT_TRUE(Data().id != own && Data().id != young.id);
  EXPECT_FALSE(ThePlayer::Get()->FlushPreventer);
  EXPECT_EQ(FromJson<PlayerData>(KeyFiles::Load("save/" + own + ".sav").value()).BankedTickets, 4711);
}

TEST_F(SupportTest, AnySaveOfTheFolderCanBeMadeLive) {
  PlayerData old = ReadyStates::Get("cast-ten");
  KeyFiles::Store("save/old.bak", ToJson(old));
  KeyFiles::Store("save/empty.bak", "");
  Enter("DirBrowser");
  // The folder's saves are offered one box at a time and Escape goes on to the next. The loop
  // stops at old.bak with that box still open for the tap below.
  for (int dialog = 0; dialog < 9; ++dialog, Seconds(0.4)) {
    SceneObject& box = qzCanvasManager::Get()->CanvasStack.back()->Object();
    EXPECT_EQ(FindBlemishes(box), std::vector<std::string>());
    if (SingleOptionBox::IsShown() && Contains(SingleOptionBox::Get()->MessageMesh->Text(), "old.bak")) break;
    Player.Strike(Key::Escape);
  }
  Player.Tap("DoOptionButton");
  WaitForNewStart();
  EXPECT_EQ(Data().LifetimeCasts, 10);
  EXPECT_TRUE(Data().id.ends_with("-ss"));
  EXPECT_TRUE(KeyFiles::Load("save/old.bak"));

  // 86400 seconds are one day: the first start has the clock a day back, the second has it right
  // again.
  Reopen(-86400);
  Reopen();
  EXPECT_TRUE(Data().id.ends_with("-ss")) << "a clock that is set back changes nothing";
}

TEST_F(SupportTest, ItLiftsALessonsLocksAndPutsThemBack) {
  Player.Tap("SupportGui/CloseButton");
  qzInputModule& input = *qzInputModule::Get();
  SceneObject& lessonButton = SceneObject::Create("Lesson");
  input.SetTutorialExclusive(lessonButton, true, true);
  input.LockForLesson();
  // Shown twice on purpose: the second showing finds the locks already lifted and must not
  // remember that state as the one to put back.
  for (int times = 0; times < 2; ++times) SupportGui::Get()->ShowYourselfYouCoward();
  Player.Tap("RecoveryButton");
  Player.Tap("SupportGui/CloseButton");
  EXPECT_EQ(Keyboard::Now(), Keyboard::State::Closed);
  EXPECT_TRUE(input.FullBlock() && input.TutorialExclusiveButton == &lessonButton);
}

TEST_F(SupportTest, ABlockThatEndedMeanwhileStaysLifted) {
  Player.Tap("SupportGui/CloseButton");
  qzInputModule& input = *qzInputModule::Get();
  PressBlock block = input.BlockPresses();
  SupportGui::Get()->ShowYourselfYouCoward();
  EXPECT_FALSE(input.FullBlock());
  // Letting go of the block while the screen is open ends it, so closing the screen must not bring
  // it back.
  block = nullptr;
  Player.Tap("SupportGui/CloseButton");
  EXPECT_FALSE(input.FullBlock());
}

TEST_F(SupportTest, ASaveThatCannotBeWrittenChangesNothing) {
  const std::string own = Data().id;
  FetchBody(ToJson(ReadyStates::Get("cast-ten")));
  KeyFiles::DeleteFolder("save");
  // A file named like the folder stands where the folder was, so nothing can be written below it.
  // The download is done by then, and only the replacing fails.
  std::ofstream(KeyFiles::Folder() + "/save") << "in the way";
  Player.Tap("YesNoBox/AffirmButton");
  Seconds(0.5);
  EXPECT_EQ(Data().id, own);
  EXPECT_FALSE(ThePlayer::Get()->FlushPreventer);
  EXPECT_TRUE(MessageBox::IsShown());
}

TEST_F(SupportTest, TheMailCarriesTheLiveRecord) {
  const std::string small = ToBase64(JsonToBson(R"({"id": "abc", "LifetimeCasts": 7})"));
  EXPECT_EQ(small, "JAAAAAJpZAAEAAAAYWJjABBMaWZldGltZUNhc3RzAAcAAAAA");
  // The first byte is 'J' xor 'A', 0x4a ^ 0x41 = 0x0b, and the second 'A' xor 'B', 0x41 ^ 0x42 =
  // 0x03.
  EXPECT_TRUE(xorIt(small, ScrambleKey).starts_with("\x0b\x03\x02\x05\x04\x07\x0d\x38"));
  EXPECT_TRUE(StringCompressor::CompressString(xorIt(small, ScrambleKey)).starts_with("MAAAAB-LC"));

  EXPECT_FALSE(SceneObject::FindByName("MailParent")->Active());
  const auto mail = [this](const char* state) {
    Open(state);
    Configuration::Get().SupportMailAddress = "help@example.org";
    Configuration::Get().SupportDumpScrambleKey = ScrambleKey;
    Device::Forms().Links = std::make_unique<Mailer>();
    SupportGui::Get()->ShowYourselfYouCoward();
    SceneObject::FindByName("MailDeveloperButton")->Find<Button>()->Clicked();
    const std::string link = static_cast<Mailer&>(Device::Links()).Opened;
    EXPECT_TRUE(link.starts_with("mailto:help@example.org?subject=" + Data().id + "&body=Heya,%20I'm"));
    EXPECT_LT(link.size(), 128u * 1024);
    return link;
  };
  const std::string link = mail("cast-ten");
  // The dump is the last line of the mail. The line break before it is written as three
  // characters, hence the + 3.
  EXPECT_TRUE(Decode(link.substr(link.rfind("%0A") + 3)) == nlohmann::json::parse(ToJson(Data())));

  // For this state the dump is read from a file and not from the link, and a message box has to
  // come up.
  mail("late-game");
  EXPECT_TRUE(Decode(KeyFiles::Load("save/support.txt").value()) == nlohmann::json::parse(ToJson(Data())));
  Seconds(0.5);
  ASSERT_TRUE(MessageBox::IsShown());
  EXPECT_EQ(FindBlemishes(MessageBox::Get()->Object()), std::vector<std::string>());
}

}  // namespace
}  // namespace omnira
