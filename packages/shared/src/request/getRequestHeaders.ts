import { generateUUID } from '@shared/helpers/generateUUID'
import { getDefaultLocale } from '@shared/locale/getDefaultLocale'
import { headerPlatform } from '@shared/platformEnv/headerPlatform'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { requestHelper } from './requestHelper'

/** Names a request in the logs of both sides and in error messages. */
export const HEADER_REQUEST_ID_KEY = 'X-Kelvra-Request-Id'

/** What our own servers are told with every request: enough to answer in the user's language and currency. */
export async function getRequestHeaders(): Promise<Record<string, string>> {
  const { locale = 'system', currencyInfo } = await requestHelper.getSettingsPersistAtom()
  return {
    [HEADER_REQUEST_ID_KEY]: generateUUID(),
    'X-Kelvra-Platform': headerPlatform,
    'X-Kelvra-Version': platformEnv.version,
    'X-Kelvra-Build-Number': platformEnv.buildNumber,
    'X-Kelvra-Locale': locale === 'system' ? getDefaultLocale() : locale,
    ...(currencyInfo && { 'X-Kelvra-Currency': currencyInfo.id }),
  }
}
