export type KeepAwake = {
  isSupported: boolean
  /** Keeps the screen on until the returned function is called. */
  hold: () => () => void
}
