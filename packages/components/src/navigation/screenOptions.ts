import type { ColorValue } from '../style/settings'
import type { PageOptions } from './PageOptions'

// The areas of the app bring their own headers, so none of these has one.

export const clearStackNavigatorOptions = ({ bgColor }: { bgColor: ColorValue }): PageOptions => ({
  headerShown: false,
  background: bgColor,
})

/** Modals fill a phone, and stand before the page on a wide window. */
export const makeModalScreenOptions = ({ isVerticalLayout }: { isVerticalLayout: boolean }): PageOptions => ({
  headerShown: false,
  presentation: isVerticalLayout ? 'cover' : 'panel',
})

export const makeOnboardingScreenOptions = (): PageOptions => ({ headerShown: false, presentation: 'cover' })

export const makeFullScreenOptions = (): PageOptions => ({ headerShown: false, presentation: 'cover' })

/** A further modal takes the place of the one before it; what lies beneath both shows through. */
export const makeRootModalStackOptions = (): PageOptions => ({
  headerShown: false,
  presentation: 'cover',
  background: 'transparent',
})
