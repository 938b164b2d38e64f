import { createContext, use } from 'react'
import { Animated } from 'react-native'

export const FocusedTabContext = createContext('')
export const TabScrollContext = createContext(new Animated.Value(0))

/** The name of the tab that is shown. */
export const useFocusedTab = (): string => use(FocusedTabContext)

/** How far the tabs have been scrolled, their header included. */
export const useCurrentTabScrollY = (): Animated.Value => use(TabScrollContext)
