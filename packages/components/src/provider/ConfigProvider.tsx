/*
 * Joins the providers of the kit and passes the theme on three ways: to the system bars, to the
 * page's styles and, with the link component, to a context. The children stand innermost, below
 * the language, and so appear only once that has loaded.
 */
import { useMemo, type ReactNode } from 'react'
import type { LocaleCode } from '@shared/locale/LOCALES_OPTION'
import { AppIntlProvider } from './AppIntlProvider'
import { SettingConfigContext, type SettingConfig } from './SettingConfigContext'
import { StyleSystemProvider } from './StyleSystemProvider'
import { useAppearanceTheme } from './useAppearanceTheme'

type ConfigProviderProps = SettingConfig & {
  locale: LocaleCode
  onLocaleChange?: (locale: LocaleCode) => void
  children: ReactNode
}

/** Stands at the root of the app: theme, language, and what else the kit needs of the app. */
export function ConfigProvider({
  theme,
  HyperlinkText,
  locale,
  onLocaleChange,
  children,
}: ConfigProviderProps) {
  useAppearanceTheme(theme)
  // Without the memo, each render of the provider would make a new object and render all readers
  // of the context again.
  const config = useMemo(() => ({ theme, HyperlinkText }), [theme, HyperlinkText])
  return (
    <StyleSystemProvider theme={theme}>
      <SettingConfigContext value={config}>
        <AppIntlProvider locale={locale} onLocaleChange={onLocaleChange}>
          {children}
        </AppIntlProvider>
      </SettingConfigContext>
    </StyleSystemProvider>
  )
}
