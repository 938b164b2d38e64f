/** Nobody else knows it, and the next start has another one: no stranger can pass a drawing off as the app's. */
const mark = crypto.getRandomValues(new Uint32Array(4)).join('-')
const start = `data:image/svg+xml;own=${mark},`

/** The address of a drawing that the app makes itself. The page draws it at once, where others take a detour. */
export const ownDrawing = (svg: string): string => start + encodeURIComponent(svg)

export const isOwnDrawing = (address: string): boolean => address.startsWith(start)
