import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaults/vaultFactory'

/**
 * What the app didn't see through, because it stopped or no answer came, is sent if the network has it, and else
 * forgotten: its nonce is free again. As long as nobody can tell, it stays as it is.
 */
export async function settleUnansweredSends({
  backgroundApi: {
    simpleDb: { localHistory },
  },
  networkId,
  sendingTxids,
}: {
  backgroundApi: BackgroundApi
  /** Missing: on all networks. */
  networkId?: string
  /** Those that are being sent right now. */
  sendingTxids: ReadonlySet<string>
}): Promise<void> {
  const pendingTxs = Object.values((await localHistory.getRawData())?.pendingTxs ?? {}).flat()
  const unansweredTxs = pendingTxs.filter(
    ({ decodedTx }) =>
      decodedTx.isSending &&
      !sendingTxids.has(decodedTx.txid) &&
      (networkId === undefined || decodedTx.networkId === networkId),
  )
  await Promise.allSettled(
    unansweredTxs.map(async (tx) => {
      const { isSending: _answered, ...decodedTx } = tx.decodedTx
      const { txid, owner: accountAddress, xpub, ...query } = decodedTx
      const vault = await vaultFactory.getVault(query)
      const change = (await vault.isTransactionKnown({ txid }))
        ? { pendingTxsToModify: [{ ...tx, decodedTx }] }
        : { confirmedTxs: [tx] }
      const account = { networkId: query.networkId, accountAddress, xpub }
      await localHistory.batchUpdateLocalHistoryTxs([{ ...account, ...change }])
    }),
  )
}
