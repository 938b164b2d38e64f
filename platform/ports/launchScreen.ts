/** What the phone shows while the app starts. */
export type LaunchScreen = {
  /** Keeps it up, also when the app could already be seen. */
  hold: () => void
  hide: () => void
}
