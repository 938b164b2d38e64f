/*
 * Lets request code read settings without importing whoever owns them. One shared object starts
 * with hooks that reject, and `overrideMethods` writes the real functions over them at start-up.
 * `getRequestHeaders` and `logRequest` look a hook up on that object at the moment of the call, so
 * a new binding counts from the next call on.
 */
import type { ApiEndpoint } from '@shared/endpoints/endpoints'
import { KelvraLocalError } from '@shared/errors'
import type { IpTableState } from '@shared/ipTable/IpTableConfig'

/** What the request layer reads of the settings; their owners lie above it. */
export type RequestHooks = {
  checkIsKelvraDomain: (url: string) => Promise<boolean>
  getDevSettingsPersistAtom: () => Promise<{
    enabled: boolean
    settings?: {
      enableTestEndpoint?: boolean
      apiEndpoints?: readonly ApiEndpoint[]
      disableIpTableInProd?: boolean
      forceIpTableStrict?: boolean
    }
  }>
  getSettingsPersistAtom: () => Promise<{ locale?: string; currencyInfo?: { id: string } }>
  getSettingsValuePersistAtom: () => Promise<object>
  getIpTableConfig: () => Promise<IpTableState | null>
}

/**
 * Rejects instead of throwing, so a caller's `.catch`, like the one in `logRequest`, still gets
 * hold of it.
 */
const notBound = (): Promise<never> =>
  Promise.reject(new KelvraLocalError('Not implemented, please call overrideMethods'))

export class RequestHelper implements RequestHooks {
  checkIsKelvraDomain: RequestHooks['checkIsKelvraDomain'] = notBound
  getDevSettingsPersistAtom: RequestHooks['getDevSettingsPersistAtom'] = notBound
  getSettingsPersistAtom: RequestHooks['getSettingsPersistAtom'] = notBound
  getSettingsValuePersistAtom: RequestHooks['getSettingsValuePersistAtom'] = notBound
  getIpTableConfig: RequestHooks['getIpTableConfig'] = notBound

  overrideMethods(hooks: RequestHooks): void {
    Object.assign(this, hooks)
  }
}

export const requestHelper = new RequestHelper()
