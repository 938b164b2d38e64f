/*
 * Reads the theme from the persisted settings and gives it to the launch screen as it's stored,
 * while the UI kit gets the variants worked out by the theme and locale hooks.
 */
import { useEffect, type ReactNode } from 'react'
import { platform } from '@platform/index'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { ConfigProvider } from '@components/index'
import { HyperlinkText } from '@kit/components/HyperlinkText/HyperlinkText'
import { useLocaleVariant } from '@kit/hooks/useLocaleVariant'
import { useThemeVariant } from '@kit/hooks/useThemeVariant'

/** Hands the chosen theme and language to the UI kit. */
export function ThemeProvider({ children }: { children: ReactNode }) {
  const [{ theme }] = useSettingsPersistAtom()
  // Runs after the first render and then only when the theme changes.
  useEffect(() => platform.launchScreen.setTheme(theme), [theme])
  return (
    <ConfigProvider theme={useThemeVariant()} locale={useLocaleVariant()} HyperlinkText={HyperlinkText}>
      {children}
    </ConfigProvider>
  )
}
