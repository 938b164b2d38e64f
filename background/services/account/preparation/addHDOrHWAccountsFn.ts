/*
 * Turns a request for accounts into a list of indexes, has missing keys exported for them, and
 * then runs the batch flow that derives and saves. The order matters, as the export needs the
 * final indexes.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { PreparedAccount } from '@chains/base/types'
import type { BuiltAccounts } from '../batch/buildAccountsOnNetworks'
import type { NormalBatch } from '../batch/startBatchCreateAccountsFlow'
import { buildPrepareHdOrHwIndexes } from './buildPrepareHdOrHwIndexes'
import type { WantedIndexes } from './buildPrepareHdOrHwIndexes'

type AddedAccounts = {
  walletId: string
  networkId: string
  deriveType: string
  indexedAccountId?: string
  /** The caller's own list, if there was one. */
  indexes?: number[]
  accounts: PreparedAccount[]
  failedAccounts: BuiltAccounts['failedAccounts']
}

/** Derives and stores accounts on one network. */
export async function addHDOrHWAccountsFn({
  backgroundApi,
  indexedAccountId,
  indexes,
  ...batch
}: Omit<NormalBatch, 'indexes' | 'saveToDb'> &
  WantedIndexes & { backgroundApi: BackgroundApi }): Promise<AddedAccounts> {
  // Rejects an empty request or an index out of range before any key is exported.
  const wanted = await buildPrepareHdOrHwIndexes({ backgroundApi, indexedAccountId, indexes })
  // An empty list of custom networks counts like none: the batch itself is then the only place.
  const places = batch.customNetworks?.length ? batch.customNetworks : [batch]
  await backgroundApi.serviceQrWallet.exportMissingKeys({ ...batch, places, indexes: wanted })
  const { serviceBatchCreateAccount } = backgroundApi
  const { accountsForCreate, failedAccounts } = await serviceBatchCreateAccount.startBatchCreateAccountsFlow({
    mode: 'normal',
    params: { ...batch, indexes: wanted, saveToDb: true },
  })
  const { walletId, networkId, deriveType } = batch
  // The indexes are those of the caller, not the wanted ones. With only an indexed account of
  // index 2, [2] is derived but indexes stays undefined.
  return {
    walletId,
    networkId,
    deriveType,
    indexedAccountId,
    indexes,
    accounts: accountsForCreate,
    failedAccounts,
  }
}
