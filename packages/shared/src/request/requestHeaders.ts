import axios from 'axios'
import { generateUUID } from '@shared/helpers/generateUUID'
import { getDefaultLocale } from '@shared/locale/getDefaultLocale'
import { getFigureLocale } from '@shared/numbers/figureLocale'
import { headerPlatform } from '@shared/platformEnv/headerPlatform'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import type { AxiosRequestConfig, InternalAxiosRequestConfig } from 'axios'
import { requestHelper } from './requestHelper'

/** Names a request in the logs of both sides and in error messages. */
export const HEADER_REQUEST_ID_KEY = 'X-Kelvra-Request-Id'

/** What our own servers are told with every request: enough to answer in the user's language and currency. */
export async function getRequestHeaders(): Promise<Record<string, string>> {
  const { locale: chosen = 'system', currencyInfo } = await requestHelper.getSettingsPersistAtom()
  const locale = chosen === 'system' ? getDefaultLocale() : chosen
  return {
    [HEADER_REQUEST_ID_KEY]: generateUUID(),
    'X-Kelvra-Platform': headerPlatform,
    'X-Kelvra-Version': platformEnv.version,
    'X-Kelvra-Build-Number': platformEnv.buildNumber,
    'X-Kelvra-Locale': locale,
    'X-Kelvra-Figure-Locale': getFigureLocale(locale),
    ...(currencyInfo && { 'X-Kelvra-Currency': currencyInfo.id }),
  }
}

export const checkRequestIsKelvraDomain = ({ config }: { config: AxiosRequestConfig }): Promise<boolean> =>
  requestHelper.checkIsKelvraDomain(axios.getUri(config))

/** Only our own servers get the standard headers; one that the caller set stays. */
export async function addRequestHeaders(
  config: InternalAxiosRequestConfig,
): Promise<InternalAxiosRequestConfig> {
  if (await checkRequestIsKelvraDomain({ config })) {
    for (const [name, value] of Object.entries(await getRequestHeaders()))
      config.headers.set(name, value, false)
  }
  return config
}
