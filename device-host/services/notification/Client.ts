import type { OnChainHistoryTx, OnChainHistoryTransfer } from '@shared/types/onChainHistory'
import type { PushClient, ServerNotificationSettings } from '@shared/types/notification'

export type WatchedAccount = {
  networkId: string
  address: string
  /** Finds the account's other addresses. */
  xpub?: string
  accountId: string
  accountName: string
  /** The newest transactions that it had when it was looked at last. */
  known: string[]
}

type ReceivedAsset = Pick<OnChainHistoryTransfer, 'token'> & { amount: string; symbol: string }

/** A payment to a watched account. */
export type Receipt = {
  id: string
  txid: OnChainHistoryTx['tx']
  networkId: string
  accountId: string
  accountName: string
  /** In milliseconds. */
  time: number
  assets: ReceivedAsset[]
  /** The page has it. */
  isArrived: boolean
  isRead: boolean
}

/** An installation of the app, and what the server knows of it. */
export type Client = {
  instanceId: string
  info: PushClient
  settings: Pick<ServerNotificationSettings, 'pushEnabled' | 'accountActivityPushEnabled'>
  accounts: WatchedAccount[]
  /** The newest first. */
  receipts: Receipt[]
  /** Transactions that something else tells of. */
  blocked: string[]
}
