/*
 * Keeps the cells of a location in one flat array, row after row, and finds ways over them with
 * A*. InitGrid sizes the array, then UpdateNode gives single cells their cost and area, and
 * FindPath reads them. FindPath is const but writes its notes into one search object that all
 * PathFinders share, so two searches must not run at the same time.
 */
#include "world/grid/PathFinder.h"
#include <fmt/format.h>
#include "foundation/Logger.h"
#include "foundation/PriorityQueue.h"

void PathFinder::InitGrid(int newRows, int newColumns, int weight) {
    rows = newRows;
    columns = newColumns;
    // Fresh cells belong to area -1, which is not 0, so a search with ignoreLockedAreaId 0 cannot
    // enter them until UpdateNode sets their area to 0.
    grid.assign(static_cast<size_t>(rows) * columns, {static_cast<float>(weight), -1});
}

void PathFinder::Clear() {
    rows = columns = 0;
    grid = {};
}

const Cell* PathFinder::GetNode(Point point) const {
    const float x = std::floor(point.x), y = std::floor(point.y);
    // The test is negated so that NaN fails it as well. Flooring turns -0.5 into -1, which is
    // outside.
    if (!(x >= 0 && x < static_cast<float>(rows) && y >= 0 && y < static_cast<float>(columns))) return nullptr;
    return &grid[static_cast<size_t>(x) * columns + static_cast<size_t>(y)];
}

void PathFinder::UpdateNode(Point point, int weight, int lockedAreaId) {
    if (auto* cell = const_cast<Cell*>(GetNode(point))) *cell = {static_cast<float>(weight), lockedAreaId};
    else Logger::LogError(fmt::format("[pathfinder] unable to update node: [x:{},y:{}]", point.x, point.y));
}

namespace {
// What one search needs, kept for the next one: only cells with the stamp of the search under way are known.
struct AStar {
    struct Known {
        float score;
        int cameFrom;
        uint32_t stamp;
    };
    std::vector<Known> known;
    PriorityHeap<int> openSet;
    uint32_t open = 0, closed = 0;

    void Begin(size_t cells) {
        // The notes are wiped only when the grid has outgrown them or the stamps come near
        // overflow. Otherwise the stamps just move on: 1 and 2 for the first search, 3 and 4 for
        // the next, so older ones match neither.
        if (known.size() < cells || closed > 0xfffffff0) {
            known.assign(std::max(known.size(), cells), {});
            closed = 0;
        }
        open = closed + 1;
        closed = open + 1;
        openSet.Clear();
    }
};
AStar search;
}  // namespace

std::vector<Point> PathFinder::FindPath(Point from, Point to, int ignoreLockedAreaId) const {
    auto place = [this](Point point) {
        // The cast below cuts towards zero, so -0.5 still lands in row 0 here, unlike in GetNode.
        // With 10 columns, (2.7, 3.2) becomes 2 * 10 + 3 = 23.
        if (!(point.x > -1 && point.x < static_cast<float>(rows) && point.y > -1 &&
              point.y < static_cast<float>(columns)))
            throw std::out_of_range("no cell at " + point.ToString());
        return static_cast<int>(point.x) * columns + static_cast<int>(point.y);
    };
    const int start = place(from), goal = place(to), goalRow = goal / columns, goalColumn = goal % columns;
    search.Begin(grid.size());
    search.known[start] = {0, -1, search.open};
    search.openSet.Insert(start, 0);
    while (search.openSet.size() > 0) {
        const int current = search.openSet.Pop();
        if (current == goal) {
            std::vector<Point> path;
            for (int at = goal; at >= 0; at = search.known[at].cameFrom)
                path.emplace_back(static_cast<float>(at / columns), static_cast<float>(at % columns));
            std::ranges::reverse(path);
            return path;
        }
        // Closed before its neighbours are visited, so the block of cells around it skips the cell
        // itself.
        search.known[current].stamp = search.closed;
        const float score = search.known[current].score;
        const int row = current / columns, column = current % columns;
        const int lastRow = std::min(row + 1, rows - 1), firstColumn = std::max(column - 1, 0),
                  lastColumn = std::min(column + 1, columns - 1);
        for (int x = std::max(row - 1, 0); x <= lastRow; ++x) {
            for (int y = firstColumn; y <= lastColumn; ++y) {
                const int neighbour = x * columns + y;
                auto& known = search.known[neighbour];
                if (known.stamp == search.closed) continue;
                const Cell& cell = grid[neighbour];
                // Only a cell about to be entered is tested, so a way may start on a blocked or
                // locked cell.
                if (cell.weight == 0 ||
                    (cell.lockedAreaId != 0 && ignoreLockedAreaId != -1 && cell.lockedAreaId != ignoreLockedAreaId))
                    continue;
                // With weight 2, a straight step costs 2 and a diagonal one about 2.83.
                const float tentative = score + (x == row || y == column ? cell.weight : cell.weight * 1.4142135f);
                const bool waits = known.stamp == search.open;  // it keeps its turn
                if (waits && tentative >= known.score) continue;
                known = {tentative, current, search.open};
                if (!waits)
                    search.openSet.Insert(
                        neighbour, tentative + static_cast<float>(std::abs(x - goalRow) + std::abs(y - goalColumn)));
            }
        }
    }
    return {};
}
