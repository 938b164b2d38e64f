import { useDevSettingsPersistAtom } from '@background/states/atoms'
import { useLocaleVariant } from '@kit/hooks/useLocaleVariant'
import { useThemeVariant } from '@kit/hooks/useThemeVariant'
import { platform } from '@platform/index'
import { sealedPagePath } from '@platform/ports/hostProtocol'
import { TRADING_VIEW_URL, TRADING_VIEW_URL_TEST } from '@shared/constants/buildSettings'
import { getFigureLocale } from '@shared/numbers/figureLocale'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { getTradingViewTimezone } from './getTradingViewTimezone'
// oxlint-disable-next-line import/default -- the build gives it one
import script from './page/page?worker&url'

const ownPage = () => new URL(sealedPagePath + script, window.location.origin).href

/** The address of the chart's page, which gets the app's look and language with it. */
export function useTradingViewUrl({ additionalParams }: { additionalParams?: Record<string, string> } = {}) {
  const [{ enabled, settings }] = useDevSettingsPersistAtom()
  const locale = useLocaleVariant()
  const theme = useThemeVariant()
  const isOwn = enabled && settings?.useLocalTradingViewUrl
  // A build for a local start names none: its host has the page.
  const baseUrl = (!isOwn && (enabled ? TRADING_VIEW_URL_TEST : TRADING_VIEW_URL)) || ownPage()
  const url = new URL(baseUrl)
  const params = {
    timezone: getTradingViewTimezone([platform.locale.current()]),
    locale,
    figureLocale: getFigureLocale(locale),
    platform: platformEnv.appPlatform || 'web',
    theme,
    ...additionalParams,
  }
  for (const [name, value] of Object.entries(params)) url.searchParams.set(name, value)
  return { baseUrl, finalUrl: url.href }
}
