/*
 * Puts the push channels and the system's notifications behind one object. Both channels report to
 * the same emitter, so listeners needn't know which one brought a message. `start` connects them
 * and turns what the user does with a notification into events of that emitter. A notification
 * takes its texts and its message along as `data`, from which a later click is put together again.
 */
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { platform } from '@platform/index'
import type { NotificationEvent } from '@platform/ports/notifications'
import { generateUUID } from '@shared/helpers/generateUUID'
import { readFields } from '@shared/helpers/readFields'
import { convertWebPermissionToEnum } from '@shared/notifications/convertWebPermissionToEnum'
import { readNotificationMessage } from '@shared/notifications/readNotificationMessage'
import type { NotificationPermissionDetail, NotificationShowParams } from '@shared/types/notification'
import { createPushProviderEvents, EPushProviderEventNames } from './PushProviderEvents'
import { PushProviderMobile } from './PushProviderMobile'
import { PushProviderWebSocket } from './PushProviderWebSocket'

type Options = { instanceId: string; disabledWebSocket: boolean; disabledMobilePush: boolean }

/** The data of a notification as `showNotification` gave it to the system. */
const readShowParams = ({ id, data }: NotificationEvent): NotificationShowParams => {
  // The system hands the data back without a known shape, so each field is read with care and a
  // missing text becomes an empty one.
  const { title, description, remotePushMessageInfo } = readFields(data)
  return {
    notificationId: id,
    title: String(title ?? ''),
    description: String(description ?? ''),
    remotePushMessageInfo: readNotificationMessage(remotePushMessageInfo),
  }
}

/** Both roads on which messages come, and the system's notifications that tell of them. */
export class NotificationProvider {
  readonly eventEmitter = createPushProviderEvents()
  /**
   * Undefined when the options turn this road off; `start` then passes over it.
   */
  readonly webSocketProvider: PushProviderWebSocket | undefined
  readonly mobilePushProvider: PushProviderMobile | undefined

  constructor({ options }: { options: Options }) {
    const { eventEmitter } = this
    const { instanceId, disabledWebSocket, disabledMobilePush } = options
    if (!disabledWebSocket) this.webSocketProvider = new PushProviderWebSocket({ eventEmitter, instanceId })
    if (!disabledMobilePush) this.mobilePushProvider = new PushProviderMobile({ eventEmitter })
  }

  /** Once somebody listens to `eventEmitter`. */
  start(): void {
    for (const provider of [this.webSocketProvider, this.mobilePushProvider]) {
      // Neither is waited for, so a road that is slow or fails holds up neither the other nor the
      // subscription below.
      void runAndLogFailure('Messages cannot be received', () => provider?.connect())
    }
    platform.notifications.subscribe((event) => {
      const params = readShowParams(event)
      // Whatever kind isn't `closed` counts as a click.
      if (event.kind === 'closed') {
        this.eventEmitter.emit(EPushProviderEventNames.notification_closed, params)
        return
      }
      const click = { notificationId: event.id, params, eventSource: 'system' }
      this.eventEmitter.emit(EPushProviderEventNames.notification_clicked, click)
    })
  }

  /**
   * An image in the message takes the place of the given icon, as it is spread later. An empty id
   * is replaced by a new one, since `||` treats it as missing, whereas `??` lets a time of 0
   * stand.
   */
  fixShowParams(params: NotificationShowParams): NotificationShowParams & { notificationId: string } {
    const image = params.remotePushMessageInfo?.extras?.image
    return {
      ...params,
      ...(image && { icon: image }),
      notificationId: params.notificationId || generateUUID(),
      time: params.time ?? Date.now(),
    }
  }

  async showNotification(params: NotificationShowParams): Promise<{ notificationId: string }> {
    // `rest` holds the message itself. It must stay in `data`, or `readShowParams` would find none
    // after a click and nobody could tell what was clicked. The id travels outside of `data` and
    // comes back with the event.
    const { notificationId: id, title, description: body, icon, time, ...rest } = this.fixShowParams(params)
    const data = { title, description: body, ...rest }
    await platform.notifications.show({ id, title, body, icon, time, data })
    return { notificationId: id }
  }

  async getNativeNotifications(): Promise<{ notificationId: string }[]> {
    return (await platform.notifications.list()).map((notificationId) => ({ notificationId }))
  }

  removeNotification({ notificationId }: { notificationId: string }): Promise<void> {
    return platform.notifications.remove(notificationId)
  }

  setBadge({ count }: { count: number }): Promise<void> {
    return platform.notifications.setBadge(count)
  }

  async requestPermission(): Promise<NotificationPermissionDetail> {
    return this.describePermission(await platform.notifications.requestPermission())
  }

  async getPermission(): Promise<NotificationPermissionDetail> {
    return this.describePermission(await platform.notifications.permission())
  }

  /** False where the user has to find the system's settings alone. */
  openPermissionSettings(): Promise<boolean> {
    return platform.notifications.openSettings()
  }

  /**
   * Support is told along with the permission, so that a caller can tell a refusal from a system
   * that has no notifications.
   */
  private describePermission(permission: string): NotificationPermissionDetail {
    const isSupported = platform.notifications.isSupported()
    return { permission: convertWebPermissionToEnum(permission), isSupported }
  }
}
