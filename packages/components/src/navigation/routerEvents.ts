import type { NavigationState } from '@react-navigation/native'
import { createContext, use, useEffect, useEffectEvent, type RefObject } from 'react'
import { rootNavigationRef } from './rootNavigationRef'

export type RouterListener = (state: NavigationState | undefined) => void

const RouterEventContext = createContext<RefObject<RouterListener[]>>({ current: [] })

/** Holds the list of those who want to know of each change of the pages. */
export const RouterEventProvider = RouterEventContext

export const useRouterListeners = (): RefObject<RouterListener[]> => use(RouterEventContext)

/** Calls back at once, with nothing before there are pages, once they are there, and after each change of them. */
export function useOnRouterChange(callback: RouterListener): void {
  const listenersRef = useRouterListeners()
  const tell = useEffectEvent(callback)
  useEffect(() => {
    const listener: RouterListener = (state) => tell(state)
    listener(rootNavigationRef.current?.getRootState())
    listenersRef.current = [...listenersRef.current, listener]
    return () => {
      listenersRef.current = listenersRef.current.filter((other) => other !== listener)
    }
  }, [listenersRef])
}
