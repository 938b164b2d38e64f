export type BackPress = {
  /** It closes what lies over a page, and leads to no other page. */
  isEscape: boolean
}

/** Returns true when it has used up the press. */
export type BackHandler = (press: BackPress) => boolean

/**
 * The system's back key, gesture or button. The newest handler is asked first; when none uses the press,
 * the page before is shown. Subscribe for as long as there is something to close, and end the subscription
 * when closing begins, not after its animation.
 */
export type BackKey = { subscribe: (handler: BackHandler) => () => void }
