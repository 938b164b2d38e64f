/*
 * Puts the recipients of transfers through the vault's normalizeAddress, either in one transaction
 * or in a whole row of the local history. normalizeRow passes pending, confirmed and refused
 * transactions through normalizeTx. Both build new objects, so what the caller handed in stays as
 * it was.
 */
import type { LocalHistoryRow } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import type { VaultBase } from '@chains/base/VaultBase'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTx } from '@shared/types/decodedTx'

/** One recipient may be typed, scanned and told in different forms. Gives all the one in which the chain compares them. */
export function createNormalizer(vault: Pick<VaultBase, 'normalizeAddress'>) {
  async function normalizeTx(decodedTx: DecodedTx): Promise<DecodedTx> {
    const actions = await Promise.all(
      decodedTx.actions.map(async (action) => {
        const { assetTransfer } = action
        if (!assetTransfer) return action
        // Only the recipients of sends change. An empty recipient stays as it is without asking
        // the vault, while one address that fails rejects the whole call.
        const sends = assetTransfer.sends.map(async (send) => ({
          ...send,
          to: send.to && (await vault.normalizeAddress(send.to)),
        }))
        return { ...action, assetTransfer: { ...assetTransfer, sends: await Promise.all(sends) } }
      }),
    )
    return { ...decodedTx, actions }
  }

  async function normalizeRow({
    pendingTxs,
    confirmedTxs,
    payments,
  }: LocalHistoryRow): Promise<LocalHistoryRow> {
    const normalize = async (tx: AccountHistoryTx) => {
      // Actions kept with the payment win over those of the entry and end up in the returned
      // entry.
      const { actions = tx.decodedTx.actions } = payments[tx.id] ?? {}
      return { ...tx, decodedTx: await normalizeTx({ ...tx.decodedTx, actions }) }
    }
    const refused = Object.entries(payments).map(async ([id, payment]) => [
      id,
      payment.refused ? { ...payment, refused: await normalize(payment.refused) } : payment,
    ])
    return {
      pendingTxs: await Promise.all(pendingTxs.map(normalize)),
      confirmedTxs: await Promise.all(confirmedTxs.map(normalize)),
      payments: Object.fromEntries(await Promise.all(refused)),
    }
  }

  return { normalizeTx, normalizeRow }
}
