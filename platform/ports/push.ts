export type Push = {
  isSupported: () => Promise<boolean>
  /** Gives the token under which this device receives messages. */
  register: () => Promise<string>
}
