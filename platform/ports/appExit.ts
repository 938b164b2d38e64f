export type AppExit = {
  /** The system asks the user before it closes the app, until the returned function is called. */
  hold: () => () => void
  /** Leaves the app, as Back on its first page does. */
  leave: () => void
}
