import type { BroadcastTransactionParams } from '@chains/base/types'
import type { VaultBase } from '@chains/base/VaultBase'
import { vaultFactory } from '@chains/vaultFactory'
import { KelvraLocalError } from '@shared/errors'
import { retry } from '@shared/helpers/retry'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { SignedTx } from '@shared/types/signedTx'
import { askWhetherSent } from './askWhetherSent'
import { SendOutcomeUnknown } from './SendOutcomeUnknown'

/** Without any answer it isn't tried for longer: the user waits, and may confirm once more. */
const patienceMs = getTimeDurationMs({ seconds: 5 })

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
  } = await vault.getVaultSettings()
  const patienceEnd = Date.now() + patienceMs

  const attempt = async (): Promise<SignedTx> => {
    try {
      return await broadcast({ vault, params })
    } catch (error) {
      const { txid } = signedTx
      const isSent = txid !== '' && (await askWhetherSent({ vault, txid }))
      if (isSent) return signedTx
      throw isSent === undefined ? new SendOutcomeUnknown({ cause: error }) : error
    }
  }
  return retry({
    run: attempt,
    retries,
    firstWaitMs,
    growth: 1.1,
    shouldRetry: (error) =>
      error instanceof SendOutcomeUnknown
        ? Date.now() < patienceEnd && vault.checkShouldRetryBroadcastTx(error.cause)
        : vault.checkShouldRetryBroadcastTx(error),
  })
}

async function broadcast({
  vault,
  params,
}: {
  vault: VaultBase
  params: BroadcastTransactionParams
}): Promise<SignedTx> {
  const { signedTx } = params
  const { useRemoteTxId, withoutBroadcastTxId } = await vault.getVaultSettings()
  const sentTx = await vault.broadcastTransaction(params)
  const { txid } = sentTx
  // An answer about another transaction tells nothing of this one.
  if (txid && (useRemoteTxId || vault.verifyTxId({ txid, signedTx }))) return sentTx
  if (withoutBroadcastTxId) return signedTx
  throw new KelvraLocalError('Broadcast transaction failed.')
}
