export type LastingStorage = {
  /**
   * Whether what the app stores stays until the user deletes it, by what is known now. Else the system may do so, or does
   * with the window.
   */
  isGranted: () => Promise<boolean>
  /** Some browsers ask the user, who may never answer. */
  whenAnswered: () => Promise<void>
  /** What isn't lasting is erased when nobody opens the app for a week. */
  needsWeeklyVisits: boolean
}
