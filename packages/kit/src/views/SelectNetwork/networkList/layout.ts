/** Points that a network's row is high. */
export const CELL_HEIGHT = 48
