/** Rows from the top, four bytes a pixel: red, green, blue and how solid it is. */
export type Raster = { width: number; height: number; data: Uint8ClampedArray<ArrayBuffer> }

export type Size = { width: number; height: number }

/** What an `<img>` takes to show a picture. */
export type PlacedPicture = { src: string; crossOrigin?: 'anonymous' }

/** Turns pictures into pixels and back. */
export type Images = {
  /** Anybody's drawing could hold up the page for ever: only a mark stands for it. */
  place: (address: string) => PlacedPicture
  /**
   * For an element that has loaded what `place` gave. A drawing comes as pixels from elsewhere, and the element loads
   * once more. Nothing if its picture is there.
   */
  draw: (options: { image: HTMLImageElement; address: string }) => Promise<void> | undefined
  measure: (bytes: Uint8Array<ArrayBuffer>) => Promise<Size>
  /** Scales to the given height and keeps the proportions. Fails for bytes that are no picture. */
  decode: (args: { bytes: Uint8Array<ArrayBuffer>; height?: number }) => Promise<Raster>
  encode: (args: {
    raster: Raster
    type: 'image/jpeg' | 'image/png'
    /** From 0 to 1, for JPEG. */
    quality?: number
  }) => Promise<Uint8Array<ArrayBuffer>>
}
