/** Takes pictures of what the app shows. */
export type ViewCapture = {
  /** A PNG of a box, one pixel for each of its points, however fine the screen is. */
  capture: (args: { view: HTMLElement }) => Promise<Uint8Array<ArrayBuffer>>
}
