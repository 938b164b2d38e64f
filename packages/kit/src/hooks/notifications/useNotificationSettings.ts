import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useNotificationsAtom } from '@background/states/atoms'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'

const { serviceNotification, simpleDb } = backgroundApiProxy

/** What the server tells of, and how many accounts have their activity told. Loads again after each change. */
export function useNotificationSettings() {
  const [{ lastSettingsUpdateTime }] = useNotificationsAtom()
  return usePromiseResult(
    async () => ({
      serverSettings: await serviceNotification.fetchServerNotificationSettings(),
      enabledAccountCount: await simpleDb.notificationSettings.getEnabledAccountCount(),
    }),
    [lastSettingsUpdateTime],
    { watchLoading: true, revalidateOnReconnect: true },
  )
}
