#pragma once

// In tests a new player is through the tutorial and has the five heroes that it brings.
namespace kit {

// While one of these lives, new players are as the server makes them: with two heroes, before the first lesson.
class Newcomers {
 public:
  Newcomers();
  ~Newcomers();
  Newcomers(const Newcomers&) = delete;
};

}  // namespace kit
