import { isOwnDrawing } from '../common/ownDrawing'
import { drawingMark, picturePath } from '../ports/hostProtocol'
import type { PlacedPicture } from '../ports/images'
import { findDrawn } from './drawings/drawAddress'
import { findByOwnName } from './pictureServer'

const markAddress = `data:${drawingMark.type};base64,${drawingMark.base64}`

/** Browsers read an address in many ways: whatever is written otherwise may hold a drawing. */
const isPhoto = (address: string) => /^data:image\/(?!svg)[\w.+-]+[;,]/i.test(address)

/** Whether an address that no server has may hold a stranger's drawing. */
export const mayHoldDrawing = (address: string): boolean =>
  !isOwnDrawing(address) &&
  !isPhoto(address) &&
  URL.canParse(address) &&
  new URL(address).protocol === 'data:'

export const placePicture = (address: string): PlacedPicture => {
  const drawn = findDrawn(address)
  if (drawn) return { src: drawn }
  if (mayHoldDrawing(address)) return { src: markAddress }
  const src = findByOwnName(address, picturePath)
  return src ? { crossOrigin: 'anonymous', src } : { src: address }
}
