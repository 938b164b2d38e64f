import type { BackgroundApi } from '@background/api/BackgroundApi'
import { makeTimeoutPromise } from '@background/api/makeTimeoutPromise'
import type { VaultBase } from '@chains/base/VaultBase'
import { takeMovedAmounts } from '@chains/display'
import { getOnChainHistoryTxStatus } from '@chains/display/history/getOnChainHistoryTxStatus'
import { isPendingTx } from '@chains/display/history/isPendingTx'
import { vaultFactory } from '@chains/vaultFactory'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { KelvraLocalError } from '@shared/errors'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { KeptPayment } from '@shared/types/keptPayment'
import { findObstacle } from './findObstacle'
import type { PaymentChain } from './PaymentChain'
import { settlePendingTx } from './settlePendingTx'

const accountOf = ({ decodedTx: { networkId, owner: accountAddress, xpub } }: AccountHistoryTx) => ({
  networkId,
  accountAddress,
  xpub,
})

const countMoves = ({ actions }: DecodedTx): number =>
  actions.flatMap(({ assetTransfer }) => [
    ...(assetTransfer?.sends ?? []),
    ...(assetTransfer?.receives ?? []),
  ]).length

/** Answers the journal from the vault of a payment's account and from the history's details. */
export async function createPaymentChain({
  backgroundApi,
  tx: { decodedTx },
}: {
  backgroundApi: BackgroundApi
  tx: AccountHistoryTx
}): Promise<PaymentChain> {
  const { accountId, networkId } = decodedTx
  const vault = await vaultFactory.getVault({ accountId, networkId })
  const settings = await vault.getVaultSettings()
  const isKnown = (txid: string) => askWhetherKnown({ vault, txid })

  const fetchDetails = (tx: AccountHistoryTx, options?: { withBalanceChanges: boolean }) => {
    const { txid } = tx.decodedTx
    const query = { accountId, txid, ...accountOf(tx), ...options }
    return backgroundApi.serviceHistory.fetchHistoryTxDetails(query)
  }

  return {
    hasVagueLists: settings.fixConfirmedTxEnabled,
    isKnown,
    readRefusal: (error, payment) => vault.readRefusal(error, payment),
    broadcast: (payment, tx) => broadcast({ vault, payment, tx }),
    findAccelerated: (pendingTxs) => vault.getPendingTxsToUpdate({ pendingTxs }).catch(() => []),
    listClaims: async (tx) => {
      const claims = await vault.describeClaims(tx).catch(() => undefined)
      return claims?.exclusive ?? []
    },

    async readSettled(tx) {
      const details = await fetchDetails(tx)
      if (!details) return undefined
      const { useRemoteTxId } = settings
      const settled = settlePendingTx({ pendingTx: tx, details: details.data, useRemoteTxId })
      if (settled === tx) return undefined
      // A contract may have moved less than was asked of it, or nothing.
      return { ...settled, decodedTx: takeMovedAmounts({ decodedTx: settled.decodedTx, details }) }
    },

    async readAgain(tx) {
      // Elsewhere, settled transactions may go by ids that the chain itself doesn't know.
      if (settings.useRemoteTxId) return undefined
      const details = await fetchDetails(tx, { withBalanceChanges: true })
      if (!details) return undefined
      if (getOnChainHistoryTxStatus(details.data.status) === EDecodedTxStatus.Pending) return 'undone'
      if (!tx.isLocalCreated) return undefined
      const decodedTx = takeMovedAmounts({ decodedTx: tx.decodedTx, details })
      return countMoves(decodedTx) > countMoves(tx.decodedTx) ? { ...tx, decodedTx } : undefined
    },

    async findObstacle(tx) {
      const obstacle = await findObstacle({ vault, tx }).catch(() => undefined)
      if (!obstacle || obstacle.by || obstacle.isCertain) return obstacle
      // Nodes forget old transactions, some even all in blocks. So a "no" counts only from a node that knows an older
      // one.
      const { createdAt = 0 } = tx.decodedTx
      const { confirmedTxs, payments } = await backgroundApi.simpleDb.localHistory.getAccount(accountOf(tx))
      const isOlder = ({ decodedTx: { status, updatedAt = createdAt } }: AccountHistoryTx) =>
        status !== EDecodedTxStatus.Dropped && updatedAt < createdAt
      // Without an older transaction, the payment would wait until somebody opens the history, which writes such ones
      // down.
      const findOnChain = async () => {
        const { fetchAccountOnChainHistory } = backgroundApi.serviceHistory
        const page = await fetchAccountOnChainHistory({ accountId, ...accountOf(tx) }).catch(() => undefined)
        return page?.isFromExplorer
          ? undefined
          : page?.txs.find((told) => !isPendingTx(told) && isOlder(told))
      }
      // The phone's clock may be wrong about which one is older, so the one that was noted at the signature comes
      // first.
      const witness =
        payments[tx.id]?.olderTxid ?? (confirmedTxs.find(isOlder) ?? (await findOnChain()))?.decodedTx.txid
      return witness && (await isKnown(witness)) ? obstacle : undefined
    },
  }
}

async function broadcast({
  vault,
  payment: { signedTx, claims: _claims, ...extras },
  tx: { decodedTx },
}: {
  vault: VaultBase
  payment: KeptPayment
  tx: AccountHistoryTx
}): Promise<void> {
  const { accountId, networkId, owner: accountAddress } = decodedTx
  const { signature, rawTxType, tronResourceRentalInfo } = extras
  const { useRemoteTxId, withoutBroadcastTxId } = await vault.getVaultSettings()
  const params = {
    accountId,
    networkId,
    accountAddress,
    signedTx,
    signature,
    rawTxType,
    tronResourceRentalInfo,
  }
  const { txid } = await vault.broadcastTransaction(params)
  // An answer about another transaction tells nothing of this one.
  const isAnswer = Boolean(txid) && (useRemoteTxId || vault.verifyTxId({ txid, signedTx }))
  if (!isAnswer && !withoutBroadcastTxId) throw new KelvraLocalError('Broadcast transaction failed.')
}

/** Undefined also when the answer doesn't come as soon as the user needs to know. */
function askWhetherKnown({ vault, txid }: { vault: VaultBase; txid: string }): Promise<boolean | undefined> {
  const ask = makeTimeoutPromise({
    asyncFunc: () => vault.isTransactionKnown({ txid }),
    timeout: getTimeDurationMs({ seconds: 5 }),
    timeoutRejectError: new KelvraLocalError('The network does not answer'),
  })
  return ask(undefined).catch(() => undefined)
}
