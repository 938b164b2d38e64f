/** Opens links outside the app, and receives those that belong to the app. */
export type Links = {
  canOpen: (url: string) => Promise<boolean>
  /** Fails with `NotAvailable` for a link that may not be opened or that nobody answers. */
  open: (url: string) => Promise<void>
  /** The app's page in the system's settings. */
  openSettings: () => Promise<void>
  /** Gets each opened link of the app's own schemes. */
  subscribe: (listener: (url: string) => void) => () => void
}
