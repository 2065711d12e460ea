/*
 * Offers the panel's own root as the image, without any lookup.
 */
#pragma once
#include "Manager/UISession.h"

class BgSpritePanel : public UIView {
 public:
  void Start() override { m_Image = Root; }
  Node m_Image;
};
