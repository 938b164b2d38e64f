import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import type { DecodedTx } from '@shared/types/decodedTx'
import { getApiAccount } from '../account/queries/getApiAccount'
import { compareTransfers } from './compareTransfers'
import type { Entry } from './createJournal'

/**
 * The same payment, signed before and refused. Where nothing but its end keeps it out of a block, whoever refused it may
 * still let it in: a new signature would pay twice.
 */
export async function findRefused({
  backgroundApi,
  uuid,
  decodedTx,
  ...query
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  uuid?: string
  decodedTx: DecodedTx
}): Promise<Entry | undefined> {
  const vault = await vaultFactory.getVault(query)
  if (!(await vault.getVaultSettings()).paymentsRunOut) return undefined
  const account = await getApiAccount({ ...query, backgroundApi })
  const { payments } = await backgroundApi.simpleDb.localHistory.getAccount(account)
  for (const { refused: tx, settledAt: _settledAt, ...payment } of Object.values(payments)) {
    if (!tx || payment.claims.exclusive.length > 0) continue
    const isSameStep = uuid !== undefined && payment.signedTx.uuid === uuid
    if (!isSameStep && !compareTransfers({ decodedTx }, tx)) continue
    const obstacle = await vault.findObstacle(tx).catch(() => undefined)
    if (obstacle) continue
    const signedTx = { ...payment.signedTx, ...(uuid !== undefined && { uuid }) }
    return { key: buildAccountLocalAssetsKey(account), tx, payment: { ...payment, signedTx } }
  }
  return undefined
}
