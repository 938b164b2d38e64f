import { useLayoutEffect, type ReactNode } from 'react'
import type { ThemeName } from '../style/colorTokens'

/** Names the theme to the whole page, whose colours follow without anything rendering again. */
export function StyleSystemProvider({ theme, children }: { theme: ThemeName; children: ReactNode }) {
  useLayoutEffect(() => {
    document.documentElement.dataset.theme = theme
  }, [theme])
  return children
}
