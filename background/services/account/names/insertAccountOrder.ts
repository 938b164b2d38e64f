/*
 * Both functions place one entry of a list between two neighbours by giving it an order computed
 * from theirs, so the neighbours themselves are not rewritten. They differ in where those orders
 * come from: the loaded list of the wallet, or the stored indexed accounts.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { getOrderBetween } from '../getOrderBetween'

type Background = { backgroundApi: BackgroundApi }

/** Moves an account of a wallet of single accounts between two others of its list. */
export async function insertAccountOrder({
  backgroundApi: { localDb },
  targetAccountId,
  startAccountId,
  endAccountId,
  emitEvent = false,
}: Background & {
  targetAccountId: string
  startAccountId?: string
  endAccountId?: string
  emitEvent?: boolean
}): Promise<void> {
  // The wallet comes from the target alone. A neighbour from another wallet is not found in the
  // list, and counts as a side left out.
  const walletId = accountHelpers.getWalletIdFromAccountId({ accountId: targetAccountId })
  // Accounts that were never moved have an order only within their list.
  const { accounts } = await localDb.getSingletonAccountsOfWallet({ walletId })
  const [start, end] = [startAccountId, endAccountId].map(
    (accountId) => accounts.find(({ id }) => id === accountId)?.accountOrder,
  )
  await localDb.updateAccountOrder({ accountId: targetAccountId, order: getOrderBetween({ start, end }) })
  // Sent after the write, so that listeners who read the list again get the new order.
  if (emitEvent) appEventBus.emit(EAppEventBusNames.AccountUpdate)
}

/**
 * Does the same for indexed accounts, but reads just the two neighbours by id instead of loading
 * their list. A neighbour that is not found leaves its side open.
 */
export async function insertIndexedAccountOrder({
  backgroundApi: { localDb },
  targetIndexedAccountId: indexedAccountId,
  startIndexedAccountId = '',
  endIndexedAccountId = '',
  emitEvent = false,
}: Background & {
  targetIndexedAccountId: string
  startIndexedAccountId?: string
  endIndexedAccountId?: string
  emitEvent?: boolean
}): Promise<void> {
  const [start, end] = await Promise.all(
    [startIndexedAccountId, endIndexedAccountId].map((id) => localDb.getIndexedAccountSafe({ id })),
  )
  const order = getOrderBetween({ start: start?.order, end: end?.order })
  await localDb.updateIndexedAccountOrder({ indexedAccountId, order })
  if (emitEvent) appEventBus.emit(EAppEventBusNames.AccountUpdate)
}
