/*
 * Acts on a payload according to its mode. Page and dialog payloads are parsed as JSON and
 * announced on the event bus together with the account id, while the two browser modes pass the
 * payload on as a URL, or do nothing if it is empty.
 */
import { ENotificationPushMessageMode } from '@shared/enums/notification'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { openUrlExternal, openUrlInApp } from '@shared/links/openUrl'

const eventNames = {
  [ENotificationPushMessageMode.page]: EAppEventBusNames.ShowNotificationPageNavigation,
  [ENotificationPushMessageMode.dialog]: EAppEventBusNames.ShowNotificationViewDialog,
} as const

/** Does what a tapped message or banner asks for. */
export function parseNotificationPayload(
  mode: ENotificationPushMessageMode | undefined,
  payload: string | undefined,
  onError: (error: unknown) => void,
  /** The account that it is about. */
  { accountId }: { accountId?: string } = {},
): void {
  switch (mode) {
    case ENotificationPushMessageMode.page:
    case ENotificationPushMessageMode.dialog: {
      let parsed: unknown
      try {
        // A missing payload becomes an empty text, which JSON.parse rejects, so it reaches onError
        // just like broken JSON.
        parsed = JSON.parse(payload ?? '')
      } catch (error) {
        onError(error)
        return
      }
      // Stays outside the try, so that an error thrown while emitting isn't reported as an
      // unreadable payload.
      appEventBus.emit(eventNames[mode], { payload: parsed, accountId })
      return
    }
    case ENotificationPushMessageMode.openInBrowser:
      if (payload) openUrlExternal(payload)
      return
    case ENotificationPushMessageMode.openInApp:
      if (payload) openUrlInApp(payload)
      return
    case undefined:
  }
}
