import { isPendingTx } from '@chains/display/history/isPendingTx'
import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import { HISTORY_PAGE_SIZE } from '@shared/constants/history'
import type { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { KelvraInternalError } from '@shared/errors'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { addLocalKnowledge } from '../addLocalKnowledge'
import { arrangeLocalTxs } from '../arrangeLocalTxs'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'
import { uniqueTxsById } from '../uniqueTxsById'

/** One of address and extended public key is needed. */
type Account = { networkId: string; accountAddress?: string; xpub?: string }

/** By account key. A transaction is in one of the two lists. */
type LocalHistory = {
  pendingTxs: Record<string, AccountHistoryTx[]>
  /** At most 50 an account. */
  confirmedTxs: Record<string, AccountHistoryTx[]>
}

export type LocalHistoryUpdate = Account & {
  /** Those that are settled: they leave the pending list. */
  confirmedTxs?: AccountHistoryTx[]
  confirmedTxsToSave?: AccountHistoryTx[]
  confirmedTxsToRemove?: AccountHistoryTx[]
  /** Take the place of the pending ones of the same id. */
  pendingTxsToModify?: AccountHistoryTx[]
}

const buildKey = ({ networkId, accountAddress = '', xpub }: Account) => {
  if (!accountAddress && !xpub) throw new KelvraInternalError('accountAddress or xpub is required')
  return buildAccountLocalAssetsKey({ networkId, accountAddress, xpub })
}

const addConfirmed = ({ known = [], added }: { known?: AccountHistoryTx[]; added: AccountHistoryTx[] }) => {
  const knownById = new Map(known.map((tx) => [tx.id, tx]))
  const completed = added.map((tx) => addLocalKnowledge({ tx, known: knownById.get(tx.id) }))
  return uniqueTxsById([...completed, ...known])
    .filter((tx) => !isPendingTx(tx))
    .slice(0, HISTORY_PAGE_SIZE)
}

const copyHistory = (current?: Partial<LocalHistory>): LocalHistory => ({
  ...current,
  pendingTxs: { ...current?.pendingTxs },
  confirmedTxs: { ...current?.confirmedTxs },
})

/** The transactions sent from this device, until the chain's own history has them. */
export class SimpleDbEntityLocalHistory extends SimpleDbEntityBase<LocalHistory> {
  readonly entityName = simpleDbEntityNames.localHistory

  async saveLocalHistoryTxs({
    pendingTxs,
    confirmedTxs,
    ...account
  }: Account & { pendingTxs?: AccountHistoryTx[]; confirmedTxs?: AccountHistoryTx[] }): Promise<void> {
    const key = buildKey(account)
    if (!pendingTxs?.length && !confirmedTxs?.length) return
    const now = Date.now()
    await this.setRawData((current) => {
      const history = copyHistory(current)
      if (pendingTxs) {
        const stamped = pendingTxs.map((tx) => ({
          ...tx,
          decodedTx: { ...tx.decodedTx, createdAt: now, updatedAt: now },
        }))
        history.pendingTxs[key] = uniqueTxsById([...stamped, ...(history.pendingTxs[key] ?? [])]).filter(
          isPendingTx,
        )
      }
      if (confirmedTxs) {
        history.confirmedTxs[key] = addConfirmed({ known: history.confirmedTxs[key], added: confirmedTxs })
      }
      return history
    })
  }

  /** One write for all accounts. */
  async batchUpdateLocalHistoryTxs(updates: LocalHistoryUpdate[]): Promise<void> {
    const keyed = updates.map((update) => ({ ...update, key: buildKey(update) }))
    await this.setRawData((current) => {
      const history = copyHistory(current)
      for (const update of keyed) {
        const { key, confirmedTxs = [], confirmedTxsToSave = [], confirmedTxsToRemove = [] } = update
        // Some chains give a transaction another id once it is settled.
        const settled = new Set(
          [...confirmedTxs, ...confirmedTxsToSave].flatMap(({ id, originalId }) => [id, originalId]),
        )
        const modified = new Map(update.pendingTxsToModify?.map((tx) => [tx.id, tx]))
        history.pendingTxs[key] = (history.pendingTxs[key] ?? [])
          .filter(({ id }) => !settled.has(id))
          .map((tx) => modified.get(tx.id) ?? tx)

        const removed = new Set(confirmedTxsToRemove.map(({ id }) => id))
        const known = history.confirmedTxs[key]?.filter(({ id }) => !removed.has(id))
        history.confirmedTxs[key] = addConfirmed({ known, added: confirmedTxsToSave })
      }
      return history
    })
  }

  async updateLocalHistoryConfirmedTxStatus({
    txid,
    status,
    ...account
  }: Account & { txid: string; status: EDecodedTxStatus }): Promise<void> {
    const key = buildKey(account)
    await this.setRawData((current) => {
      const txs = current?.confirmedTxs?.[key] ?? []
      const at = txs.findIndex(({ decodedTx }) => decodedTx.txid === txid)
      const tx = txs[at]
      if (!tx || tx.decodedTx.status === status) return undefined
      const changed = { ...tx, decodedTx: { ...tx.decodedTx, status } }
      return {
        pendingTxs: current?.pendingTxs ?? {},
        confirmedTxs: { ...current?.confirmedTxs, [key]: txs.with(at, changed) },
      }
    })
  }

  async clearLocalHistoryPendingTxs(): Promise<void> {
    await this.setRawData((current) => current && { ...current, pendingTxs: {} })
  }

  async getLocalHistoryTxById({
    historyId,
    ...account
  }: Account & { historyId: string }): Promise<AccountHistoryTx | undefined> {
    const key = buildKey(account)
    const history = await this.getRawData()
    const txs = [...(history?.pendingTxs?.[key] ?? []), ...(history?.confirmedTxs?.[key] ?? [])]
    return txs.find(({ id }) => id === historyId)
  }

  async getAccountLocalHistoryPendingTxs({
    tokenIdOnNetwork,
    ...account
  }: Account & { tokenIdOnNetwork?: string }): Promise<AccountHistoryTx[]> {
    return this.readTxs({ list: 'pendingTxs', accounts: [account], tokenIdOnNetwork })
  }

  async getAccountLocalHistoryConfirmedTxs({
    tokenIdOnNetwork,
    ...account
  }: Account & { tokenIdOnNetwork?: string }): Promise<AccountHistoryTx[]> {
    return this.readTxs({ list: 'confirmedTxs', accounts: [account], tokenIdOnNetwork })
  }

  async getAccountsLocalHistoryPendingTxs(accounts: Account[]): Promise<AccountHistoryTx[]> {
    return this.readTxs({ list: 'pendingTxs', accounts })
  }

  async getAccountsLocalHistoryConfirmedTxs(accounts: Account[]): Promise<AccountHistoryTx[]> {
    return this.readTxs({ list: 'confirmedTxs', accounts })
  }

  /** Of every account, also of those that nobody looks at. */
  async getAllPendingTxs(): Promise<AccountHistoryTx[]> {
    return Object.values((await this.getRawData())?.pendingTxs ?? {}).flat()
  }

  /** Those of every account. */
  async getLocalPendingHistoryByNetwork({
    networkId,
  }: {
    networkId: string
  }): Promise<{ pendingTxs: AccountHistoryTx[] }> {
    const txs = await this.getAllPendingTxs()
    return { pendingTxs: txs.filter(({ decodedTx }) => decodedTx.networkId === networkId) }
  }

  async getPendingNonceList(account: Account): Promise<number[]> {
    const txs = await this.getAccountLocalHistoryPendingTxs(account)
    return txs.map(({ decodedTx }) => decodedTx.nonce).filter(Number.isFinite)
  }

  async getMaxPendingNonce(account: Account): Promise<number | undefined> {
    const nonces = await this.getPendingNonceList(account)
    return nonces.length > 0 ? Math.max(...nonces) : undefined
  }

  private async readTxs({
    list,
    accounts,
    tokenIdOnNetwork,
  }: {
    list: keyof LocalHistory
    accounts: Account[]
    tokenIdOnNetwork?: string
  }): Promise<AccountHistoryTx[]> {
    const keys = accounts.map(buildKey)
    const lists = (await this.getRawData())?.[list]
    return arrangeLocalTxs({ txs: keys.flatMap((key) => lists?.[key] ?? []), tokenIdOnNetwork })
  }
}
