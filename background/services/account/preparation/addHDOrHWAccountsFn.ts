import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { PreparedAccount } from '@chains/base/types'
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
}

/** Derives and stores accounts on one network. */
export async function addHDOrHWAccountsFn({
  backgroundApi,
  indexedAccountId,
  indexes,
  ...batch
}: Omit<NormalBatch, 'indexes' | 'saveToDb'> &
  WantedIndexes & { backgroundApi: BackgroundApi }): Promise<AddedAccounts> {
  const wanted = await buildPrepareHdOrHwIndexes({ backgroundApi, indexedAccountId, indexes })
  const places = batch.customNetworks?.length ? batch.customNetworks : [batch]
  await backgroundApi.serviceQrWallet.exportMissingKeys({ ...batch, places, indexes: wanted })
  const { accountsForCreate } = await backgroundApi.serviceBatchCreateAccount.startBatchCreateAccountsFlow({
    mode: 'normal',
    params: { ...batch, indexes: wanted, saveToDb: true },
  })
  const { walletId, networkId, deriveType } = batch
  return { walletId, networkId, deriveType, indexedAccountId, indexes, accounts: accountsForCreate }
}
