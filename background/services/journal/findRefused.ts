import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { VaultBase } from '@chains/base/VaultBase'
import { vaultFactory } from '@chains/vaultFactory'
import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { KeptPayment } from '@shared/types/keptPayment'
import { getApiAccount } from '../account/queries/getApiAccount'
import { compareTransfers } from './compareTransfers'
import type { Entry } from './createJournal'
import { createPaymentChain } from './createPaymentChain'
import { findObstacle } from './findObstacle'
import { RepeatTooEarly } from './RepeatTooEarly'

/**
 * Finds the same payment, signed before and refused, if the network has it by now or may still let it in. A new
 * signature would then pay twice.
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
  const { paymentsRunOut } = await vault.getVaultSettings()
  const account = await getApiAccount({ ...query, backgroundApi })
  const { payments } = await backgroundApi.simpleDb.localHistory.getAccount(account)
  // The newest first: none was signed before those ahead of it were over.
  const newestFirst = Object.values(payments).toSorted((a, b) => b.signedAt - a.signedAt)
  for (const {
    refused: tx,
    settledAt: _settledAt,
    isLate: _isLate,
    isUncovered: _isUncovered,
    ...payment
  } of newestFirst) {
    // What was to speed up or cancel another one is no payment by itself.
    if (!tx || tx.replacedId !== undefined) continue
    const isSameStep = uuid !== undefined && payment.signedTx.uuid === uuid
    if (!isSameStep && !compareTransfers({ decodedTx }, tx)) continue
    const isFree = paymentsRunOut && payment.claims.exclusive.length === 0
    const mayGetIn = isFree
      ? !(await findObstacle({ vault, tx }).catch(() => undefined))
      : ((await (await createPaymentChain({ backgroundApi, tx })).isKnown(tx.decodedTx.txid)) ??
        !(await checkIsRival({ vault, payment, decodedTx })))
    if (!mayGetIn) continue
    // The old bytes have run out and would be refused for good, while a node that lags may still let them in.
    const leftMs = isFree && (await vault.fetchLastChanceMs(tx).catch(() => undefined))
    if (leftMs) throw new RepeatTooEarly({ leftMs })
    const signedTx = { ...payment.signedTx, ...(uuid !== undefined && { uuid }) }
    return { key: buildAccountLocalAssetsKey(account), tx, payment: { ...payment, signedTx } }
  }
  return undefined
}

/** Whether only one of the two can get in, since both take the same number or coin. */
async function checkIsRival({
  vault,
  payment,
  decodedTx,
}: {
  vault: VaultBase
  payment: Pick<KeptPayment, 'claims'>
  decodedTx: DecodedTx
}): Promise<boolean> {
  const { exclusive } = await vault.describeClaims({ decodedTx })
  return exclusive.some((claim) => payment.claims.exclusive.includes(claim))
}
