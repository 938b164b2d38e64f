import type {
  ENotificationPermission,
  ENotificationPushMessageMode,
  ENotificationPushSyncMethod,
  ENotificationPushTopicTypes,
} from '@shared/enums/notification'
import type { ShownText } from '@shared/types/shownValues'

/** A message as it is pushed. */
export type NotificationMessage = {
  title: ShownText
  content: ShownText
  /** The number of unread messages. */
  badge?: string | number
  /** "websocket" for what came over the app's own socket. */
  pushSource?: string
  extras?: {
    msgId?: string
    topic?: ENotificationPushTopicTypes
    /** An icon's address. */
    image?: string
    mode?: ENotificationPushMessageMode
    /** What it means depends on the mode. */
    payload?: string
    params?: {
      msgId?: string
      /** The account that the message is about. */
      accountId?: string
      [name: string]: unknown
    }
  }
}

/** A message in the list of those received. */
export type ReceivedNotification = {
  msgId: string
  /** In milliseconds. */
  createdAt: number
  isRead: boolean
  message: NotificationMessage
}

/** What is shown by the system. */
export type NotificationShowParams = {
  /** A later one with the same id takes the first one's place. */
  notificationId?: string
  title: string
  description: string
  icon?: string
  /** In milliseconds. */
  time?: number
  remotePushMessageInfo?: NotificationMessage
}

export type NotificationPermissionDetail = { permission: ENotificationPermission; isSupported: boolean }

/** This installation as the server reaches it. */
export type PushClient = {
  /** Of the app's socket. */
  socketId?: string
  /** Of the phone's push service. */
  mobilePushId?: string
  instanceId?: string
  locale?: string
  /** By which amounts are written. */
  figureLocale?: string
  currencyInfo?: { id: string; symbol: string }
  /** Messages then name no amounts. */
  hideValue?: boolean
}

/** An account whose activity the server tells of. */
export type NotificationSyncAccount = {
  /** Left out on EVM networks, whose entries name the family of chains. */
  networkId?: string
  networkImpl?: string
  accountAddress: string
  /** Of an account with many addresses, which gets a new one after each payment. */
  xpub?: string
  accountId: string
  accountName: string
}

export type NotificationRegistration = {
  client: PushClient
  syncMethod: ENotificationPushSyncMethod
  syncAccounts: NotificationSyncAccount[]
}

export type ServerNotificationSettings = {
  pushEnabled: boolean
  accountActivityPushEnabled: boolean
  /** How many accounts may tell of their activity. */
  maxAccount?: number
  supportNetworks?: { networkId: string; impl: string }[]
}

/** Which accounts tell of their activity, by wallet id and by account id or indexed account id. Both switches count. */
export type AccountActivitySettings = Record<
  string,
  { enabled: boolean; accounts: Record<string, { enabled: boolean }> }
>

/** Lets the server tell of a perpetuals account. */
export type HyperliquidAccountBinding = {
  signerAddress: string
  action: Record<string, unknown>
  nonce: number
  signature: unknown
  accountId: string
  accountName: string
}
