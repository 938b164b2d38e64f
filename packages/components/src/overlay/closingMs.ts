/** Overlays leave the page this long after they began to close, when their movement has ended. */
export const closingMs = 300
