import type { RefObject } from 'react'

/** The page's element behind a primitive, once it is mounted. */
export const hostElementOf = (ref: RefObject<unknown>): HTMLElement | undefined =>
  ref.current instanceof HTMLElement ? ref.current : undefined
