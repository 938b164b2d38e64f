import { useLayoutEffect } from 'react'
import { platform } from '@platform/index'
import { themeColors, type ThemeName } from '../style/colorTokens'

const bars = {
  light: { marks: 'dark', background: themeColors.light.bgAppLight },
  dark: { marks: 'light', background: themeColors.dark.bgAppDark },
} as const

/** Carries the theme on into the phone's own bars above and below the app. */
export function useAppearanceTheme(theme: ThemeName): void {
  useLayoutEffect(() => platform.systemBars.setStyle(bars[theme]), [theme])
}
