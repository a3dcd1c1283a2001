#include "engine/draw/Gpu.h"

#include "engine/draw/Texture.h"

void Gpu::Write(Texture&, int, int, int, int, const std::uint8_t*) {}
void Gpu::Release(Texture&) {}
void Gpu::BeginFrame() {}
void Gpu::Draw(const Canvas&) {}
