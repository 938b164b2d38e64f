/** The user's own pictures. */
export type Photos = {
  /** Lets the user choose one. Nothing when that is cancelled. */
  pick: () => Promise<Uint8Array<ArrayBuffer> | undefined>
}
