import type { ReactNode } from 'react'

/** Marks what stands in a row without being one of its members. A `gap` leaves out all that is placed absolutely. */
export const Unspaced = ({ children }: { children: ReactNode }) => children
