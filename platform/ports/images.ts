/** Rows from the top, four bytes a pixel: red, green, blue and how solid it is. */
export type Raster = { width: number; height: number; data: Uint8ClampedArray<ArrayBuffer> }

/** What an `<img>` takes to show a picture. */
export type PlacedPicture = { src: string; crossOrigin?: 'anonymous' }

/** Turns pictures into pixels and back. */
export type Images = {
  /** A drawing that would hold up the page becomes a picture that can't be loaded. */
  place: (address: string) => PlacedPicture
  measure: (bytes: Uint8Array<ArrayBuffer>) => Promise<{ width: number; height: number }>
  /** Scales to the given height and keeps the proportions. Fails for bytes that are no picture. */
  decode: (args: { bytes: Uint8Array<ArrayBuffer>; height?: number }) => Promise<Raster>
  encode: (args: {
    raster: Raster
    type: 'image/jpeg' | 'image/png'
    /** From 0 to 1, for JPEG. */
    quality?: number
  }) => Promise<Uint8Array<ArrayBuffer>>
}
