import type { Crop } from '@shared/images/cropRaster'

export type CropView = {
  /** The middle of what is seen, in parts of the picture. */
  x: number
  y: number
  /** 1 shows as much as the frame can hold. */
  zoom: number
}

export type Size = { width: number; height: number }

const clamp = (value: number, most: number) => Math.min(Math.max(value, 0), Math.max(most, 0))

/** The part of a picture that a frame of the given proportions shows. */
export function cropOf({ view, picture, frame }: { view: CropView; picture: Size; frame: Size }): Crop {
  const scale = Math.min(picture.width / frame.width, picture.height / frame.height) / view.zoom
  const [width, height] = [frame.width * scale, frame.height * scale]
  return {
    width,
    height,
    left: clamp(view.x * picture.width - width / 2, picture.width - width),
    top: clamp(view.y * picture.height - height / 2, picture.height - height),
  }
}
