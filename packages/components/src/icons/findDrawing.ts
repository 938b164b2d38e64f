import { iconPaths } from './iconPaths.generated'
import { ownDrawings } from './ownDrawings'

export type IconName = keyof typeof iconPaths | keyof typeof ownDrawings

/** Lines have a width; the others are outlines to be filled. */
type Drawing = { viewBox: string; path: string; strokeWidth?: number }

const isOwnDrawing = (name: string): name is keyof typeof ownDrawings => Object.hasOwn(ownDrawings, name)
const isIconPath = (name: string): name is keyof typeof iconPaths => Object.hasOwn(iconPaths, name)

/** For names that come from a server. */
export const isIconName = (name: string): name is IconName => isIconPath(name) || isOwnDrawing(name)

export function findDrawing(name: string): Drawing | undefined {
  if (isOwnDrawing(name)) return ownDrawings[name]
  if (!isIconPath(name)) return undefined
  const [size, path] = iconPaths[name]
  return { viewBox: `0 0 ${size} ${size}`, path }
}
