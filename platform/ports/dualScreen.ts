export type ScreenArea = { x: number; y: number; width: number; height: number }

/** Devices with two screens, or one that folds. */
export type DualScreen = {
  isDualScreenDevice: () => Promise<boolean>
  /** Whether the app lies over both screens. */
  isSpanning: () => Promise<boolean>
  windowRects: () => Promise<ScreenArea[]>
  hingeBounds: () => Promise<ScreenArea | null>
  subscribe: (listener: (event: { isSpanning: boolean }) => void) => () => void
}
