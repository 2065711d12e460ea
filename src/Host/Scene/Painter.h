#pragma once
#include "Host/Scene/Canvas.h"
#include "Host/Scene/Record.h"

namespace host::scene {

// Draws one node in sight. A part paints with it too (particles, a caret): places and sizes are in the node's own
// units, counted from its pivot.
class Painter {
 public:
  explicit Painter(const Shown& shown);
  void Paint();
  void PaintLooks() const;  // without the parts; of a node that is not seen it only makes the rasters
  void Picture(const Sprite& sprite, Vec2 middle, Vec2 size, double turn, Color color, bool additive) const;
  void Box(Vec2 middle, Vec2 size, Color color) const;

 private:
  void PaintBox() const;
  void PaintPicture() const;
  void PaintText() const;
  // Puts a raster drawn at the node's grain on the canvas.
  void Put(const Raster& raster, Vec2 middle, Color color, bool additive = false, const Cut& cut = {}) const;
  Color Shaded(Color color) const;  // with the node's opacity and brightness

  const Shown& m_Shown;
  const Record& m_Record;
  double m_Grain;  // pixels a unit in its rasters
  Vec2 m_Stretch;  // from the raster's pixels to those of the canvas
  double m_Turn = 0;
  bool m_Mirrored = false;
};

void ForgetRasters();  // they belong to the canvas and end with it

}  // namespace host::scene
