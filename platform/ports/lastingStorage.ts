export type LastingStorage = {
  /** Whether what the app stores stays until the user deletes it. Else the system may do so, or does with the window. */
  isGranted: () => Promise<boolean>
}
