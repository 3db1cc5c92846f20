// The campaign's pictures, staged in art/story: the pages of its stories, the covers of its lines and the world map.

#include <cstdio>
// The library's header needs the one above.
#include <jpeglib.h>

#include "base/ContactSheet.h"
#include "base/Kind.h"
#include "story/ScenePainter.h"

namespace {

constexpr double PAGE_DENSITY = 1.1, LARGEST_SIDE = 3200;
constexpr int JPEG_QUALITY = 86;

// These pictures are large and opaque, and would take five times the room as PNG files.
void SaveJpeg(const Image& image, const std::filesystem::path& path) {
    jpeg_compress_struct jpeg;
    jpeg_error_mgr errors;
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&jpeg, &bytes, &size);
    jpeg.image_width = image.Width();
    jpeg.image_height = image.Height();
    jpeg.input_components = 4;
    jpeg.in_color_space = JCS_EXT_BGRX;
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, JPEG_QUALITY, TRUE);
    jpeg.comp_info[0].h_samp_factor = jpeg.comp_info[0].v_samp_factor = 1;  // or colours would bleed over the ink
    jpeg_start_compress(&jpeg, TRUE);
    for (int y = 0; y < image.Height(); ++y) {
        auto* row = reinterpret_cast<JSAMPROW>(image.Row(y));
        jpeg_write_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    const std::unique_ptr<unsigned char, decltype(&std::free)> owner(bytes, std::free);
    WriteText(path, {bytes, bytes + size});
}

Image PaintScene(const Script::Scene& scene, double density) {
    ScenePainter painter(scene.Size, density);
    painter.Draw(scene.Steps);
    painter.Draw({Step({"view"})});
    const Box frame{0, 0, scene.Size.X, scene.Size.Y};
    Canvas canvas(painter.Picture(), frame);
    const auto stretched = canvas.At(frame.Middle(), 0, scene.Size);
    canvas.Cover(Paint::Radial({}, .42, {}, .78, {{0, INK.Alpha(0)}, {1, INK.Alpha(.5)}}));
    return painter.Picture();
}

std::vector<Job> PlanStory() {
    std::vector<Job> jobs;
    for (const Script::Scene& scene : Script::Get().Scenes) {
        const auto make = [&scene](Output& output) {
            const Image picture = PaintScene(scene, std::min(PAGE_DENSITY, LARGEST_SIDE / scene.Size.X));
            SaveJpeg(picture, output.NewFile("Image/Story/" + scene.Name + ".jpg"));
        };
        jobs.push_back({scene.Name, make, scene.Source});
    }
    std::ranges::reverse(jobs);  // the world takes longest
    return jobs;
}

// Painted anew and small, since artgen reads no JPEG.
Image ShowStory(const std::vector<std::filesystem::path>&) {
    const Box cell{0, 0, 400, 180};
    ContactSheet contact(cell, 6, INK);
    for (const Script::Scene& scene : Script::Get().Scenes) {
        const Image picture = PaintScene(scene, std::min(cell.Width / scene.Size.X, cell.Height / scene.Size.Y));
        contact.AddFitted(scene.Name, {picture, Box::Around({}, picture.Width(), picture.Height())});
    }
    return contact.Finish();
}

const Kind STORY("story",
                 {"art/story/stock.txt", "art/story/props.txt", "art/colours.txt", "art/figures", "art/places",
                  "art/terrain", "tools/artgen/figures", "tools/artgen/terrain", "tools/artgen/story"},
                 PlanStory, ShowStory);

}  // namespace
