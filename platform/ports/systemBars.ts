/** The phone's own bars, above and below the app. */
export type SystemBars = {
  /** How the system's marks are drawn, and on which colour. */
  setStyle: (style: { marks: 'light' | 'dark'; background: string }) => void
}
