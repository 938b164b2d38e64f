/** What the phone shows while the app starts. */
export type LaunchScreen = {
  /** Keeps it up, also when the app could already be seen. */
  hold: () => void
  hide: () => void
  /** That of the next start. With 'system' it goes by the phone. */
  setTheme: (theme: 'system' | 'light' | 'dark') => void
}
