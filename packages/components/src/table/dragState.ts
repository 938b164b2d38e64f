/** What a long press needs to know of the drag that it began. */
export const dragState = {
  /** How far the row has been moved, also after it was put down. */
  translationY: 0,
  /** Puts the row back and ends the drag. */
  reset: (): void => undefined,
}
