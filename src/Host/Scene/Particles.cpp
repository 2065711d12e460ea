#include "Host/Scene/Particles.h"

#include <cmath>
#include <random>

#include "Host/Scene/Element.h"
#include "Host/Scene/Painter.h"
#include "Host/Scene/Theme.h"

namespace host::scene {

namespace {

// Never the game's own numbers: a battle must repeat from its seed, whatever it looks like.
double Between(double low, double high) {
  static std::minstd_rand numbers;
  return std::uniform_real_distribution<double>(std::min(low, high), std::max(low, high))(numbers);
}

class Particles : public Part {
 public:
  std::unique_ptr<Part> Copy() const override {
    auto copy = std::make_unique<Particles>();
    copy->effect = effect;
    copy->clock = clock;
    return copy;
  }
  void OnShown(Record& record) override {
    m_All.clear();
    Start(record);
  }
  void Start(Record& record) {
    playing = true;
    m_Due = effect ? effect->burst : 0;
    KeepMoving(record);
  }

  void OnFrame(Record&, double game, double real) override {
    if (!playing || !effect) return;
    const double seconds = clock == Clock::Game ? game : real;
    const bool seen = !m_All.empty();  // the last spark has to go from the screen too
    for (Spark& spark : m_All) {
      spark.age += seconds;
      spark.speed.y -= effect->gravity * seconds;
      spark.pos = spark.pos + spark.speed * seconds;
      spark.turn += effect->spin * seconds;
    }
    std::erase_if(m_All, [](const Spark& spark) { return spark.age >= spark.life; });
    for (m_Due += effect->rate * seconds; m_Due >= 1; --m_Due) m_All.push_back(Make());
    if (seen || !m_All.empty()) Moved();
  }

  void Paint(Painter& painter, const Shown&) const override {
    for (const Spark& spark : m_All) {
      const double share = spark.age / spark.life, size = std::lerp(effect->size.x, effect->size.y, share);
      const Color from = effect->color, to = effect->color2;
      const Color color{std::lerp(from.r, to.r, share), std::lerp(from.g, to.g, share), std::lerp(from.b, to.b, share),
                        std::lerp(from.a, to.a, share)};
      painter.Picture(effect->picture, spark.pos, {size, size}, spark.turn, color, effect->additive);
    }
  }

  std::shared_ptr<const Effect> effect;
  Clock clock = Clock::Game;
  bool playing = false;

 private:
  struct Spark {
    Vec2 pos, speed;
    double age = 0, life = 1, turn = 0;
  };
  Spark Make() const {
    const Effect& rule = *effect;
    const double angle = (rule.direction + Between(-rule.spread, rule.spread) / 2) * M_PI / 180;
    const double speed = Between(rule.speed.x, rule.speed.y);
    return {.pos = {Between(-rule.area.x, rule.area.x) / 2, Between(-rule.area.y, rule.area.y) / 2},
            .speed = {std::cos(angle) * speed, std::sin(angle) * speed},
            .life = std::max(Between(rule.life.x, rule.life.y), 0.01),
            .turn = rule.spin != 0 ? Between(0, 360) : 0};
  }

  std::vector<Spark> m_All;
  double m_Due = 0;
};

Vec2 ReadRange(const Element& element, std::string_view name, Vec2 otherwise) {
  if (!element.Has(name)) return otherwise;
  const std::vector<double> numbers = element.Numbers(name, 2);
  return numbers.empty() ? otherwise : Vec2{numbers[0], numbers[1]};
}

template <typename Change>
void ForAll(Record* record, Change change) {
  if (!record) return;
  if (Particles* const particles = record->Get<Particles>()) change(*record, *particles);
  for (Record* const child : record->children) ForAll(child, change);
}

}  // namespace

std::shared_ptr<const Effect> ReadEffect(const Element& element) {
  auto effect = std::make_shared<Effect>();
  effect->picture = LoadAssetNow(element.Text("sprite")).Picture;
  effect->burst = element.Number("burst");
  effect->rate = element.Number("rate");
  effect->life = ReadRange(element, "life", effect->life);
  effect->speed = ReadRange(element, "speed", effect->speed);
  effect->area = ReadRange(element, "area", effect->area);
  effect->size = ReadRange(element, "size", effect->size);
  effect->direction = element.Number("direction", effect->direction);
  effect->spread = element.Number("spread", effect->spread);
  effect->gravity = element.Number("gravity");
  effect->spin = element.Number("spin");
  effect->color = element.Colour("color");
  effect->color2 = element.Colour("color2", {effect->color.r, effect->color.g, effect->color.b, 0});
  effect->additive = element.Text("blend") == "add";
  element.ReportUnknown();
  return effect;
}

void ReadParticles(Record& record, const Element& element) {
  Particles& particles = record.Need<Particles>();
  particles.effect = FindEffect(element.Text("effect"));
  if (!particles.effect) element.Error("no effect \"" + element.Text("effect") + "\"");
}

}  // namespace host::scene

namespace host {

using scene::Particles;
using scene::Record;

// All particles at and below the node.
void Node::SetParticlesPaused(bool paused) const {
  scene::ForAll(Record::Of(*this), [paused](Record& record, Particles& particles) {
    if (paused) particles.playing = false;
    if (!paused && !particles.playing) particles.Start(record);
  });
}

void Node::SetParticleClock(Clock clock) const {
  scene::ForAll(Record::Of(*this), [clock](Record&, Particles& particles) { particles.clock = clock; });
}

}  // namespace host
