import { useIsFocused } from '@react-navigation/native'
import { useLayoutEffect, type ReactNode } from 'react'

let shared: ReactNode

/** Hands its children to whichever page is in front, which draws them from the next time on that it comes there. */
export function Every({ children }: { children: ReactNode }) {
  useLayoutEffect(() => {
    shared = children
  })
  return null
}

export const PageEvery = () => (useIsFocused() ? shared : null)
