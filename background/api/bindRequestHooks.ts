import { updateInterceptorRequestHelper } from '@shared/request/updateInterceptorRequestHelper'
import { simpleDb } from '../dbs/simple/simpleDb'
import { devSettingsPersistAtom, settingsPersistAtom, settingsValuePersistAtom } from '../states/atoms'

/** Gives the request layer its way to the settings. Until then every request fails. */
export function bindRequestHooks(): void {
  updateInterceptorRequestHelper({
    getDevSettingsPersistAtom: () => devSettingsPersistAtom.get(),
    getSettingsPersistAtom: () => settingsPersistAtom.get(),
    getSettingsValuePersistAtom: () => settingsValuePersistAtom.get(),
    getIpTableConfig: () => simpleDb.ipTable.getConfig(),
  })
}
