import type { ModuleMatrix } from './generateMatrix'

/** Draws each run of dark modules as one line along the middle of its row, to be stroked as wide as a module. */
export function transformMatrixIntoPath(matrix: ModuleMatrix, size: number) {
  const cellSize = size / matrix.length
  let path = ''
  matrix.forEach((row, at) => {
    const y = cellSize / 2 + cellSize * at
    row.forEach((module, column) => {
      if (module && !row[column - 1]) path += `M${cellSize * column} ${y} `
      if (module && !row[column + 1]) path += `L${cellSize * (column + 1)} ${y} `
    })
  })
  return { cellSize, path }
}
