import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { askWhetherSent } from '../broadcast/askWhetherSent'

/**
 * What the app didn't see through, because it stopped or no answer came, is sent if the network has it, and else
 * forgotten: its nonce is free again. As long as nobody can tell, it stays as it is.
 */
export async function settleUnansweredSends({
  backgroundApi: {
    simpleDb: { localHistory },
  },
  networkId: onlyNetworkId,
  sendingTxids,
}: {
  backgroundApi: BackgroundApi
  /** Missing: on all networks. */
  networkId?: string
  /** Those that are being sent right now. */
  sendingTxids: ReadonlySet<string>
}): Promise<void> {
  const unansweredTxs = (await localHistory.getAllPendingTxs()).filter(
    ({ decodedTx }) =>
      decodedTx.isSending &&
      !sendingTxids.has(decodedTx.txid) &&
      (onlyNetworkId === undefined || decodedTx.networkId === onlyNetworkId),
  )
  await Promise.allSettled(
    unansweredTxs.map(async ({ id, decodedTx }) => {
      const { txid, networkId, owner: accountAddress, xpub, accountId } = decodedTx
      const vault = await vaultFactory.getVault({ accountId, networkId })
      const isSent = await askWhetherSent({ vault, txid })
      const account = { networkId, accountAddress, xpub }
      const tx = await localHistory.getLocalHistoryTxById({ ...account, historyId: id })
      // Meanwhile the user may have confirmed it once more: then the answer is outdated.
      if (isSent === undefined || !tx?.decodedTx.isSending || sendingTxids.has(txid)) return
      const change = isSent
        ? { pendingTxsToModify: [{ ...tx, decodedTx: { ...tx.decodedTx, isSending: undefined } }] }
        : { confirmedTxs: [tx] }
      await localHistory.batchUpdateLocalHistoryTxs([{ ...account, ...change }])
    }),
  )
}
