/*
 * Turns two events of the app's bus into something on the screen: one opens the page a message is
 * about, the other a dialog with the message's words. The component draws nothing and is there for
 * its two subscriptions.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { whenAppUnlocked } from '@kit/provider/lock/whenAppUnlocked'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { navigateToNotificationDetailByLocalParams } from '@shared/notifications/navigateToNotificationDetailByLocalParams'
import { readPagePayload } from '@shared/notifications/readPagePayload'
import { showNotificationDialog } from './showNotificationDialog'

const { serviceStaking } = backgroundApiProxy

async function openNotifiedPage({
  payload,
  accountId,
}: {
  payload: unknown
  accountId?: string
}): Promise<void> {
  const page = readPagePayload(payload)
  // A payload that yields no page ends here, before the wait for the unlock.
  if (!page) return
  // The page is opened after the unlock, not while the app is still locked.
  await whenAppUnlocked()
  await navigateToNotificationDetailByLocalParams({
    payload: page,
    localParams: { accountId },
    getEarnAccount: serviceStaking.getEarnAccount,
  })
}

/** Opens what tapped messages and banners are about, as soon as the app is unlocked. */
export function NotificationHandlerContainer() {
  useAppEvent(EAppEventBusNames.ShowNotificationPageNavigation, openNotifiedPage)
  useAppEvent(EAppEventBusNames.ShowNotificationViewDialog, showNotificationDialog)
  return null
}
