import { useEffect, useRef } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom, useSettingsValuePersistAtom } from '@background/states/atoms'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'
import { debounce } from '@shared/helpers/debounce'

const { serviceAccount, serviceDBBackup, serviceNotification } = backgroundApiProxy

/** What fails is done the next time. */
const startSilently = (work: Promise<unknown>) => void work.catch(() => undefined)

/** One for all home pages. */
const runDailyJobs = debounce(() => {
  startSilently(serviceNotification.registerClientDaily())
  startSilently(serviceDBBackup.backupDatabaseDaily())
  startSilently(serviceAccount.generateAllQrWalletsMissingXfp())
}, 5000)

/** Does what is due once a day when the user comes back to the home page, and tells the server of changed settings. */
export function NotificationRegisterDaily() {
  const isFirstRun = useRef(true)
  const isFocused = useRouteIsFocused()
  useEffect(() => {
    if (isFocused && !isFirstRun.current) runDailyJobs()
  }, [isFocused])

  const [{ locale, currencyInfo }] = useSettingsPersistAtom()
  const [{ hideValue }] = useSettingsValuePersistAtom()
  const currency = currencyInfo.id
  useEffect(() => {
    if (!isFirstRun.current) startSilently(serviceNotification.updateClientBasicAppInfo())
    isFirstRun.current = false
  }, [locale, currency, hideValue])
  return null
}
