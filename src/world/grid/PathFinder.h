#pragma once
#include <vector>
#include "foundation/Point.h"

struct Cell {
    float weight = 0;       // the cost of stepping onto it; 0: it cannot be entered
    int lockedAreaId = -1;  // 0: of no locked area
};

// The walking grid of a location and the ways through it.
class PathFinder {
public:
    void InitGrid(int rows, int columns, int weight);  // x counts rows
    void UpdateNode(Point point, int weight, int lockedAreaId);
    const Cell* GetNode(Point point) const;  // none outside the grid

    // The cells from one to the other, both included; nothing when there is no way. Of the locked areas it crosses the
    // given one, or all for -1. Throws for a start or goal outside the grid.
    std::vector<Point> FindPath(Point from, Point to, int ignoreLockedAreaId) const;
    void Clear();

private:
    int rows = 0, columns = 0;
    std::vector<Cell> grid;
};
