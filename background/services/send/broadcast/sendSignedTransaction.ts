import type { BroadcastTransactionParams } from '@chains/vaults/base/types'
import { vaultFactory } from '@chains/vaults/vaultFactory'
import { KelvraLocalError } from '@shared/errors'
import { retry } from '@shared/helpers/retry'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { SendOutcomeUnknown } from './SendOutcomeUnknown'

/**
 * Sends until the network has the transaction or refuses it. An answer may get lost on its way, so the network is
 * asked for the transaction before it is sent again, and before anybody hears that it failed.
 */
export async function sendSignedTransaction(params: BroadcastTransactionParams): Promise<SignedTx> {
  const { accountId, networkId, signedTx } = params
  const vault = await vaultFactory.getVault({ accountId, networkId })
  const {
    maxRetryBroadcastTxCount: retries = 5,
    minRetryBroadcastTxInterval: firstWaitMs = getTimeDurationMs({ seconds: 3 }),
    withoutBroadcastTxId,
  } = await vault.getVaultSettings()
  const { txid } = signedTx
  const isSent = async () => txid !== '' && vault.isTransactionKnown({ txid })

  try {
    const sentTx = await retry({
      run: () => vault.broadcastTransaction(params),
      retries,
      firstWaitMs,
      shouldRetry: async (error) =>
        vault.checkShouldRetryBroadcastTx(error) && !(await isSent().catch(() => false)),
    })
    if (sentTx.txid) return sentTx
    if (withoutBroadcastTxId) return signedTx
    throw new KelvraLocalError('Broadcast transaction failed.')
  } catch (error) {
    const isKnown = await isSent().catch(() => undefined)
    if (isKnown) return signedTx
    throw isKnown === undefined ? new SendOutcomeUnknown() : error
  }
}
