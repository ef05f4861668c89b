#include "Score.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <map>
#include <sstream>

namespace {

using Words = std::vector<std::string>;

const std::map<std::string, Glide Settings::*, std::less<>> settingNames = {
    {"at", &Settings::At},       {"step", &Settings::Step},   {"repeat", &Settings::Repeat},
    {"hold", &Settings::Hold},   {"strum", &Settings::Strum}, {"human", &Settings::Human},
    {"times", &Settings::Times}, {"over", &Settings::Over},   {"spread", &Settings::Spread},
    {"level", &Settings::Level}, {"pan", &Settings::Pan},     {"attack", &Settings::Attack},
    {"fade", &Settings::Fade},   {"ring", &Settings::Ring},   {"tune", &Settings::Tune},
    {"slide", &Settings::Slide}, {"low", &Settings::Low},     {"high", &Settings::High},
    {"band", &Settings::Band},   {"sharp", &Settings::Sharp},
};

Words Split(const std::string& text, char separator) {
  Words words;
  std::istringstream stream(text);
  for (std::string word; std::getline(stream, word, separator);)
    if (!word.empty()) words.push_back(word);
  return words;
}

std::string Trimmed(const std::string& text) {
  const auto first = text.find_first_not_of(' ');
  return first == std::string::npos ? "" : text.substr(first, text.find_last_not_of(' ') - first + 1);
}

float Number(const std::string& word) {
  std::size_t end = 0;
  float number = 0;
  try {
    number = std::stof(word, &end);
  } catch (const std::exception&) {
  }
  if (end == 0 || end != word.size()) throw ScoreError("a number expected, not \"" + word + "\"");
  return number;
}

Glide ReadGlide(const std::string& word) {
  Glide glide;
  glide.Points.clear();
  for (const std::string& point : Split(word, '>')) glide.Points.push_back(Number(point));
  if (glide.Points.empty()) throw ScoreError("a number expected, not \"" + word + "\"");
  return glide;
}

// "C4", "F#3", "Bb5".
float ReadKey(const std::string& word) {
  static constexpr int keys[] = {9, 11, 0, 2, 4, 5, 7};  // from A to G
  if (word.size() >= 2 && word[0] >= 'A' && word[0] <= 'G') {
    const bool sharp = word[1] == '#', flat = word[1] == 'b';
    const std::string octave = word.substr(sharp || flat ? 2 : 1);
    return 12 * (Number(octave) + 1) + float(keys[word[0] - 'A'] + sharp - flat);
  }
  throw ScoreError("neither a setting nor a note: \"" + word + "\"");
}

// "C4", "C4+E4+G4:2", "x*.5", "-:3": what sounds, how many steps it lasts, how loud it is.
Note ReadNote(std::string word) {
  Note note;
  if (const auto star = word.find('*'); star != std::string::npos) {
    note.Loudness = Number(word.substr(star + 1));
    word.resize(star);
  }
  if (const auto colon = word.find(':'); colon != std::string::npos) {
    note.Steps = Number(word.substr(colon + 1));
    word.resize(colon);
  }
  if (word == "-") return note;
  if (word == "x")
    note.Keys = {60};
  else
    for (const std::string& key : Split(word, '+')) note.Keys.push_back(ReadKey(key));
  return note;
}

// Reads the lines from top to bottom. A sound with several names is written down once for each of them.
class Reader {
 public:
  void ReadLine(std::string line) {
    line = Trimmed(line.substr(0, line.find("# ")));
    if (line.empty() || line == "#") return;
    if (line.starts_with("sound ")) return BeginSounds(line.substr(6));
    Words words = Split(line, ' ');
    if (words.size() > 2 && words[1] == "=") {
      if (settingNames.contains(words[0])) throw ScoreError("\"" + words[0] + "\" has a meaning already");
      shorthands_[words[0]] = WrittenOut(words, 2);
      return;
    }
    words = WrittenOut(words, 0);
    if (first_ == sounds_.size()) throw ScoreError("this belongs to no sound");
    for (std::size_t i = first_; i < sounds_.size(); ++i) ReadWords(sounds_[i], Chosen(words, i - first_));
  }

  std::vector<Sound> Sounds() && { return std::move(sounds_); }

 private:
  void BeginSounds(const std::string& names) {
    first_ = sounds_.size();
    for (const std::string& name : Split(names, ',')) {
      sounds_.emplace_back().Name = Trimmed(name);
      sounds_.back().Parts.emplace_back();
    }
  }

  Words WrittenOut(const Words& words, std::size_t from) const {
    Words all;
    for (std::size_t i = from; i < words.size(); ++i) {
      if (const auto found = shorthands_.find(words[i]); found != shorthands_.end())
        all.insert(all.end(), found->second.begin(), found->second.end());
      else
        all.push_back(words[i]);
    }
    return all;
  }

  // Of "C4|D4|E4" each name of the sound takes its own.
  static Words Chosen(Words words, std::size_t variant) {
    for (std::string& word : words)
      if (const Words choices = Split(word, '|'); choices.size() > 1)
        word = choices[variant % choices.size()];
    return words;
  }

  static void ReadWords(Sound& sound, const Words& words) {
    const std::string& first = words[0];
    const auto value = [&](std::size_t i) {
      if (i >= words.size()) throw ScoreError("\"" + first + "\" lacks its value");
      return words[i];
    };
    if (first == "tempo") {
      sound.Tempo = Number(value(1));
    } else if (first == "loop") {
      sound.Loop = words.size() > 1 ? Number(words[1]) : 0;
    } else if (first == "room") {
      sound.Room = Number(value(1));
      if (words.size() > 2) sound.RoomSeconds = Number(words[2]);
    } else if (first == "level") {
      sound.Level = Number(value(1));
    } else if (first == "part") {
      sound.Parts.push_back({value(1), {}});
    } else if (first == "form") {
      sound.Form.assign(words.begin() + 1, words.end());
    } else if (first == "|") {
      if (sound.Parts.back().Layers.empty()) throw ScoreError("no line of notes to go on with");
      ReadLayer(sound.Parts.back().Layers.back(), words, 0);
    } else {
      Layer& layer = sound.Parts.back().Layers.emplace_back();
      layer.Voice = first;
      ReadLayer(layer, words, 1);
    }
  }

  static void ReadLayer(Layer& layer, const Words& words, std::size_t i) {
    for (; i < words.size(); ++i) {
      if (words[i] == "|") continue;
      const auto setting = settingNames.find(words[i]);
      if (setting == settingNames.end() && words[i] != "say") {
        layer.Notes.push_back(ReadNote(words[i]));
        continue;
      }
      if (++i == words.size()) throw ScoreError("\"" + words[i - 1] + "\" lacks its value");
      if (setting == settingNames.end())
        layer.Set.Say = words[i];
      else
        layer.Set.*setting->second = ReadGlide(words[i]);
    }
  }

  std::vector<Sound> sounds_;
  std::size_t first_ = 0;  // of those that the lines speak of
  std::map<std::string, Words> shorthands_;
};

}  // namespace

float Glide::operator()(float share) const {
  const float place = std::clamp(share, 0.0f, 1.0f) * float(Points.size() - 1);
  const std::size_t left = std::min(std::size_t(place), Points.size() - 1);
  const std::size_t right = std::min(left + 1, Points.size() - 1);
  return std::lerp(Points[left], Points[right], place - float(left));
}

std::vector<Sound> ReadScore(const std::filesystem::path& file) {
  std::ifstream stream(file);
  if (!stream) throw ScoreError(file.string() + ": can't be read");
  Reader reader;
  int number = 0;
  for (std::string line; std::getline(stream, line);) {
    ++number;
    try {
      reader.ReadLine(line);
    } catch (const ScoreError& error) {
      throw ScoreError(file.string() + ":" + std::to_string(number) + ": " + error.what());
    }
  }
  return std::move(reader).Sounds();
}
