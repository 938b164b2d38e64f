export type Reachability = {
  /** What the device itself says: false is sure, true may still lack internet access. */
  isOnline: () => boolean
  /** Called with each change of `isOnline`; returns the way to stop. */
  onChange: (listener: (isOnline: boolean) => void) => () => void
}
