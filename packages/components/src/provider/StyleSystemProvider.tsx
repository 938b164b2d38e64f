import { useLayoutEffect, type ReactNode } from 'react'
import '../style/fonts.css'
import type { ThemeName } from '../style/colorTokens'
import { useLoadCustomFonts } from './useLoadCustomFonts'

/** Names the theme to the whole page, whose colours follow without anything rendering again. */
export function StyleSystemProvider({ theme, children }: { theme: ThemeName; children: ReactNode }) {
  useLoadCustomFonts()
  useLayoutEffect(() => {
    document.documentElement.dataset.theme = theme
  }, [theme])
  return children
}
