#include "platform/graphics/Mesh.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include <locale>
#include <map>
#include <numbers>
#include <sstream>
#include <stdexcept>
#include <tuple>

namespace {

constexpr int roundSteps = 10;

// Builds the corners of a mesh while its text is read.
class MeshReader {
public:
    void ReadLine(const std::string& line) {
        std::istringstream words(line.substr(0, line.find('#')));
        words.imbue(std::locale::classic());
        std::string statement;
        if (!(words >> statement))
            return;
        std::vector<float> numbers;
        for (float number; words >> number;)
            numbers.push_back(number);
        if (!words.eof())
            throw std::runtime_error("expected a number");
        Run(statement, numbers);
    }

    std::vector<Mesh::Corner> corners;
    std::vector<std::uint32_t> triangles;
    bool isClosed = false;

private:
    struct Point {
        glm::vec3 position;
        glm::vec2 coordinates;
    };

    void Run(const std::string& statement, const std::vector<float>& numbers) {
        if (statement == "point" && (numbers.size() == 3 || numbers.size() == 5))
            points.push_back({{numbers[0], numbers[1], numbers[2]},
                              numbers.size() == 5 ? glm::vec2(numbers[3], numbers[4]) : glm::vec2(0.0f)});
        else if (statement == "face" && numbers.size() >= 3)
            AddNumberedFace(numbers);
        else if (statement == "turn" && numbers.size() >= 5 && numbers.size() % 2 == 1 &&
                 numbers[0] >= 3.0f && numbers[0] <= 1000.0f)
            AddTurned(numbers);
        else if ((statement == "smooth" || statement == "flat") && numbers.empty())
            smoothFrom = statement == "smooth" ? static_cast<int>(corners.size()) : -1;
        else if (statement == "closed" && numbers.empty())
            isClosed = true;
        else
            throw std::runtime_error("\"" + statement + "\" is unknown or has the wrong count of numbers");
    }

    void AddNumberedFace(const std::vector<float>& numbers) {
        std::vector<Point> face;
        for (float number : numbers) {
            if (number < 0.0f || number >= static_cast<float>(points.size()))
                throw std::runtime_error("there is no point " + std::to_string(static_cast<int>(number)));
            face.push_back(points[static_cast<std::size_t>(number)]);
        }
        AddFace(face);
    }

    void AddFace(const std::vector<Point>& face) {
        // The sum over all edges also holds for faces whose first corner is a blunt one. World space is
        // left-handed, so the cross product of a counter-clockwise face points inwards.
        glm::vec3 normal(0.0f);
        for (std::size_t i = 0; i < face.size(); ++i)
            normal -= glm::cross(face[i].position, face[(i + 1) % face.size()].position);
        if (glm::length(normal) > 0.0f)
            normal = glm::normalize(normal);

        std::vector<std::uint32_t> numbers;
        for (const Point& point : face)
            numbers.push_back(AddCorner(point, normal));
        for (std::size_t i = 2; i < numbers.size(); ++i)
            triangles.insert(triangles.end(), {numbers[0], numbers[i - 1], numbers[i]});
    }

    std::uint32_t AddCorner(const Point& point, const glm::vec3& normal) {
        if (smoothFrom >= 0)
            for (std::size_t i = static_cast<std::size_t>(smoothFrom); i < corners.size(); ++i)
                if (corners[i].position == point.position && corners[i].coordinates == point.coordinates) {
                    corners[i].normal += normal;
                    return static_cast<std::uint32_t>(i);
                }
        corners.push_back({point.position, normal, point.coordinates, {}});
        return static_cast<std::uint32_t>(corners.size() - 1);
    }

    // Breaks of the outline stay sharp: each of its parts is smooth only around the axis, and that only where
    // the steps are meant to look round.
    void AddTurned(const std::vector<float>& numbers) {
        const int steps = static_cast<int>(numbers[0]);
        const int smoothBefore = smoothFrom;
        for (std::size_t at = 1; at + 3 < numbers.size(); at += 2) {
            smoothFrom = steps >= roundSteps ? static_cast<int>(corners.size()) : -1;
            for (int step = 0; step < steps; ++step)
                AddBandFace({numbers[at], numbers[at + 1]}, {numbers[at + 2], numbers[at + 3]}, step, steps);
        }
        smoothFrom = smoothBefore;
    }

    void AddBandFace(glm::vec2 low, glm::vec2 high, int step, int steps) {
        const auto turned = [steps](glm::vec2 place, int at) {
            const float angle =
                2.0f * std::numbers::pi_v<float> * static_cast<float>(at % steps) / static_cast<float>(steps);
            const glm::vec3 position(place.x * std::cos(angle), place.y, place.x * std::sin(angle));
            return Point{position, glm::vec2(position.x, position.z)};
        };
        std::vector<Point> face = {turned(low, step), turned(low, step + 1)};
        if (high.x > 0.0f)
            face.push_back(turned(high, step + 1));
        face.push_back(turned(high, step));
        if (low.x <= 0.0f)
            face.erase(face.begin());
        AddFace(face);
    }

    std::vector<Point> points;
    int smoothFrom = -1; // the first corner that smooth faces may share
};

} // namespace

Mesh::Mesh(std::vector<Corner> givenCorners, std::vector<std::uint32_t> givenTriangles, bool isClosed)
    : corners(std::move(givenCorners)), triangles(std::move(givenTriangles)), isClosed(isClosed) {
    if (corners.empty())
        return;
    low = high = corners.front().position;
    const auto place = [](const Corner& corner) {
        return std::tuple(corner.position.x, corner.position.y, corner.position.z);
    };
    std::map<std::tuple<float, float, float>, glm::vec3> outward;
    for (Corner& corner : corners) {
        low = glm::min(low, corner.position);
        high = glm::max(high, corner.position);
        if (glm::length(corner.normal) > 0.0f)
            corner.normal = glm::normalize(corner.normal);
        outward[place(corner)] += corner.normal;
    }
    for (Corner& corner : corners)
        corner.outward = outward[place(corner)];
}

Ref<Mesh> Mesh::FromText(std::string_view text, const std::string& name) {
    MeshReader reader;
    std::istringstream lines{std::string(text)};
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        try {
            reader.ReadLine(line);
        } catch (const std::runtime_error& error) {
            throw std::runtime_error(name + ":" + std::to_string(number) + ": " + error.what());
        }
    }
    return MakeShared<Mesh>(std::move(reader.corners), std::move(reader.triangles), reader.isClosed);
}

Ref<Mesh> Mesh::FromFile(std::span<const std::byte> file, const std::string& name) {
    return FromText({reinterpret_cast<const char*>(file.data()), file.size()}, name);
}
