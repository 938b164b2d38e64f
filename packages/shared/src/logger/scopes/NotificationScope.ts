/*
 * Records the life of push notifications in the local log: client registration, receipt,
 * acknowledgement, clicks, removal, badge and permission. Title and content of a received, clicked
 * or acknowledged message are passed through writeWords, while ids, channel and topic are returned
 * as they are, so a message can be followed by its id. The common scene holds nearly all the
 * methods; the JPush and WebSocket scenes have just the one they inherit from MessageScene.
 */
import { BaseScene, BaseScope, devOnlyData, EScopeName, LogToLocal, pickFields } from '../base'

/**
 * Either id may be absent, as a client can be known by its push service, by its socket, or by
 * both.
 */
type PushClient = { mobilePushId?: string; socketId?: string }

/** As it came from the push service or the socket. */
type RemoteMessage = { title?: string; content?: string; extras?: { params?: unknown } }

type Notification = { notificationId?: string; title?: string; content?: string }

/** It names the wallet, which may be a hidden one, and what it received. */
const writeWords = ({ title, content }: Pick<Notification, 'title' | 'content'>) =>
  devOnlyData({ title, content })

class MessageScene extends BaseScene {
  @LogToLocal() logSensitiveMessage(first: unknown, second: unknown) {
    return [first, second, devOnlyData('this is a sensitive message')]
  }
}

class CommonScene extends MessageScene {
  @LogToLocal() notificationInitOk() {
    return true
  }

  @LogToLocal() pushProviderConnected(client: PushClient) {
    // Copies the two named ids and leaves behind any other field the client object has at run
    // time.
    return pickFields(client, 'mobilePushId', 'socketId')
  }

  @LogToLocal() registerClient(
    {
      client,
      syncAccounts,
      syncMethod,
    }: { client: PushClient; syncAccounts?: readonly { accountAddress: string }[]; syncMethod?: string },
    answer: unknown,
    instanceId: string,
  ) {
    // Accounts are reduced to a count and the first address. Two accounts give syncAccountsCount
    // 2; an empty list gives 0 and no address; no list at all gives undefined for both, so "none
    // to sync" and "not told" stay distinct.
    return [
      {
        ...pickFields(client, 'mobilePushId', 'socketId'),
        syncMethod,
        syncAccountsCount: syncAccounts?.length,
        // The log outlives a removed wallet.
        firstAccountAddress: devOnlyData(syncAccounts?.[0]?.accountAddress),
        instanceId,
      },
      devOnlyData(answer),
    ]
  }

  @LogToLocal() ackNotificationMessage(
    {
      msgId,
      action,
      remotePushMessageInfo,
    }: { msgId?: string; action: string; remotePushMessageInfo?: RemoteMessage },
    answer: unknown,
    channel: 'webSocket' | 'http',
  ) {
    // The empty object covers an acknowledgement that came without its message, which writeWords
    // could not destructure otherwise. The server's answer goes through devOnlyData, while the id
    // and action stay readable.
    return [{ msgId, action }, writeWords(remotePushMessageInfo ?? {}), channel, devOnlyData(answer)]
  }

  @LogToLocal() notificationClosed(value: unknown) {
    return value
  }

  /**
   * The rest parameter gathers whatever is not named before it, and writeWords then takes title
   * and content alone from it. A new field on the notification therefore stays out of the record
   * until it is added here.
   */
  @LogToLocal() notificationClicked({
    eventSource,
    notificationId,
    params,
    ...message
  }: Notification & { eventSource?: string; params?: { remotePushMessageInfo?: RemoteMessage } }) {
    // Each step of the chain may be missing, as a click need not come with a remote message; the
    // result is then undefined. The remote params are a part of params, repeated as an entry of
    // their own so that they need not be searched for.
    const remoteParams = params?.remotePushMessageInfo?.extras?.params
    return [eventSource, notificationId, writeWords(message), devOnlyData(params), devOnlyData(remoteParams)]
  }

  @LogToLocal() notificationReceived({
    messageInfo,
    notificationId,
    topic,
    ...message
  }: Notification & { messageInfo?: { pushSource?: string }; topic?: string }) {
    // The push source is the first entry and is undefined when messageInfo is missing.
    return [messageInfo?.pushSource, notificationId, writeWords(message), topic]
  }

  @LogToLocal() removeNotification(value: unknown) {
    return value
  }

  @LogToLocal() setBadge({ count }: { count: number | null }) {
    // A null count is recorded as null and so differs from a badge set to 0.
    return count
  }

  @LogToLocal() clearBadge() {
    return true
  }

  /**
   * The request and the mere look-up below give the same pair, so the method tells whether the
   * user was asked.
   */
  @LogToLocal() requestPermission({ permission, isSupported }: { permission: string; isSupported: boolean }) {
    return [permission, isSupported]
  }

  @LogToLocal() getPermission({ permission, isSupported }: { permission: string; isSupported: boolean }) {
    return [permission, isSupported]
  }
}

class JPushScene extends MessageScene {}

class WebSocketScene extends MessageScene {}

export class NotificationScope extends BaseScope {
  readonly scopeName = EScopeName.notification
  readonly common = this.createScene('common', CommonScene)
  readonly jpush = this.createScene('jpush', JPushScene)
  readonly websocket = this.createScene('websocket', WebSocketScene)
}
