/** Rows from the top, four bytes a pixel: red, green, blue and how solid it is. */
export type Raster = { width: number; height: number; data: Uint8ClampedArray<ArrayBuffer> }

export type Size = { width: number; height: number }

/** Turns pictures into pixels and back. */
export type Images = {
  /**
   * Gives an element the picture at an address, whoever names it. The element tells by its own events what becomes of it.
   * Anybody's drawing could hold up the page for ever, so those come as pixels. Ends with the call of what it returns.
   */
  show: (options: { image: HTMLImageElement; address: string }) => () => void
  /** The address of a drawing that `show` could not show, for the browser to draw it as it is, if it takes for ever. */
  findUndrawn: (address: string) => string | undefined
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
