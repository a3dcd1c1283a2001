#pragma once
#include "tools/bake/Bakery.h"

/// Straight (not premultiplied) RGBA, top row first.
struct Image {
    int width = 0, height = 0;
    std::vector<std::uint32_t> pixels;

    Image() = default;
    Image(int width, int height) : width(width), height(height), pixels(std::size_t(width) * height) {}
    std::uint32_t& At(int x, int y) { return pixels[std::size_t(y) * width + x]; }
};

/// One picture put over those before it. `picture` is an SVG file of ours ("bouton.svg", or "cochon.svg#tete" for
/// one element of it), a flag ("flag:fr") or a package picture, written as the emoji itself.
struct Layer {
    std::string picture;
    std::map<std::string, std::string> settings;

    float Number(const std::string& name, float otherwise) const;
};

/// Draws the layers over each other, each fitted into width x height. `detail` is pixels a unit of the layers'
/// settings.
Image Draw(Batch& batch, const std::vector<Layer>& layers, int width, int height, float detail);

void SavePng(const Image& image, const fs::path& path);
