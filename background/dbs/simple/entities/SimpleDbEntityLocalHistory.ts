import { isPendingTx } from '@chains/display/history/isPendingTx'
import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import { HISTORY_PAGE_SIZE } from '@shared/constants/history'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { KelvraInternalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { wait } from '@shared/helpers/timingHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { KeptPayment } from '@shared/types/keptPayment'
import { addLocalKnowledge } from '../addLocalKnowledge'
import { arrangeLocalTxs } from '../arrangeLocalTxs'
import { simpleDbEntityNames } from '../entityNames'
import { listGivenApprovals, type GivenApproval } from '../listGivenApprovals'
import { SimpleDbRowsEntity } from '../SimpleDbRowsEntity'
import { uniqueTxsById } from '../uniqueTxsById'

/** One of address and extended public key is needed. */
type Account = { networkId: string; accountAddress?: string; xpub?: string }

/** What this device keeps of one account. A transaction is in one of the two lists. */
export type LocalHistoryRow = {
  pendingTxs: AccountHistoryTx[]
  /** At most 50. */
  confirmedTxs: AccountHistoryTx[]
  /** By the id of the entry. */
  payments: Record<string, KeptPayment>
  /** Whom it has paid, and whether this device knows that by itself. */
  payees?: Record<string, boolean>
  /** Who has sent it something, or a token claims it. */
  payers?: string[]
  /** Also those of payments that are no longer listed. */
  approvals?: GivenApproval[]
}

/** Whom an account has dealt with. */
type Parties = Required<Pick<LocalHistoryRow, 'payees' | 'payers'>>

export const emptyRow: LocalHistoryRow = { pendingTxs: [], confirmedTxs: [], payments: {} }

/** One machine has refused it, and nothing proves yet that no other one has taken it. */
export const checkIsInDoubt = ({ refused, settledAt }: KeptPayment): boolean =>
  refused !== undefined && settledAt === undefined

/** It got in after it had been told as refused, and its user may not know. */
const checkIsUnread = ({ isLate, settledAt }: KeptPayment): boolean =>
  isLate === true && settledAt !== undefined

const buildKey = ({ networkId, accountAddress = '', xpub }: Account) => {
  if (!accountAddress && !xpub) throw new KelvraInternalError('accountAddress or xpub is required')
  return buildAccountLocalAssetsKey({ networkId, accountAddress, xpub })
}

/** The newest come first, and complete what was known of them. */
export const addConfirmed = ({
  known,
  added,
}: {
  known: AccountHistoryTx[]
  added: AccountHistoryTx[]
}): AccountHistoryTx[] => {
  const knownById = new Map(known.map((tx) => [tx.id, tx]))
  const completed = added.map((tx) => addLocalKnowledge({ tx, known: knownById.get(tx.id) }))
  return uniqueTxsById([...completed, ...known])
    .filter((tx) => !isPendingTx(tx))
    .slice(0, HISTORY_PAGE_SIZE)
}

/** Of payees, and of payers. */
const MAX_PARTIES = 500

/** The ones that were known come first. */
function addPayees({ payees = {}, txs }: Pick<LocalHistoryRow, 'payees'> & { txs: AccountHistoryTx[] }) {
  const found = new Map(Object.entries(payees))
  for (const { isLocalCreated = false, decodedTx } of txs) {
    // Each invoice is paid once.
    if (networkHelpers.isLightningNetworkByNetworkId(decodedTx.networkId)) continue
    for (const { to, isUnsigned } of decodedTx.actions.flatMap(
      ({ assetTransfer }) => assetTransfer?.sends ?? [],
    )) {
      if (to && !isUnsigned) found.set(to, isLocalCreated || found.get(to) === true)
    }
  }
  return [...found]
}

/**
 * Those of payments that went through outlast them: by many small payments, anybody can push others off the list. Whom
 * only a token claims to have been paid goes first: one transaction can claim hundreds.
 */
function keepPayees({ payees, confirmedTxs }: LocalHistoryRow): Record<string, boolean> {
  const txs = confirmedTxs.filter(({ decodedTx }) => decodedTx.status === EDecodedTxStatus.Confirmed)
  const found = addPayees({ payees, txs }).toSorted(([, a], [, b]) => Number(a) - Number(b))
  return Object.fromEntries(found.slice(-MAX_PARTIES))
}

function addPayers({
  payers = [],
  confirmedTxs,
}: Pick<LocalHistoryRow, 'payers' | 'confirmedTxs'>): string[] {
  const receives = confirmedTxs
    .flatMap(({ decodedTx }) => decodedTx.actions)
    .flatMap(({ assetTransfer }) => assetTransfer?.receives ?? [])
  return [...new Set([...payers, ...receives.map(({ from }) => from)])].filter(Boolean)
}

/**
 * Without the second half of such a payment, the coins of its first half would be locked for good. Nor is a refused one
 * forgotten that may have gone through: the same could be paid again unasked.
 */
function keepHalvedPayments({ pendingTxs, confirmedTxs, payments }: LocalHistoryRow): LocalHistoryRow {
  const kept = Object.entries(payments).filter(
    ([, payment]) => payment.signedTx.commitTx || checkIsInDoubt(payment) || checkIsUnread(payment),
  )
  const ids = new Set(kept.map(([id]) => id))
  return {
    pendingTxs: pendingTxs.filter(({ id }) => ids.has(id)),
    confirmedTxs,
    payments: Object.fromEntries(kept),
  }
}

const readApprovals = ({ approvals, pendingTxs, confirmedTxs }: LocalHistoryRow): GivenApproval[] =>
  listGivenApprovals({ approvals, txs: [...pendingTxs, ...confirmedTxs] })

const splitByKey = (value: unknown): [string, AccountHistoryTx[]][] =>
  isPlainObject(value) ? Object.entries(value as Record<string, AccountHistoryTx[]>) : []

/** The transactions sent from this device, and those that the chain told of last. */
export class SimpleDbEntityLocalHistory extends SimpleDbRowsEntity<LocalHistoryRow, Parties> {
  readonly entityName = simpleDbEntityNames.localHistory

  protected override splitStoredValue({ pendingTxs, confirmedTxs }: Record<string, unknown>) {
    const rows: Record<string, LocalHistoryRow> = {}
    for (const [key, txs] of splitByKey(pendingTxs)) rows[key] = { ...emptyRow, pendingTxs: txs }
    for (const [key, txs] of splitByKey(confirmedTxs)) {
      rows[key] = { ...(rows[key] ?? emptyRow), confirmedTxs: txs }
    }
    return rows
  }

  protected override isMarked({ pendingTxs, payments }: LocalHistoryRow): boolean {
    return pendingTxs.length > 0 || Object.values(payments).some(checkIsInDoubt)
  }

  /** To read thousands of histories for them would take seconds. */
  protected override excerpt(row: LocalHistoryRow): Parties {
    const { payees, pendingTxs, confirmedTxs } = row
    const txs = [...pendingTxs, ...confirmedTxs]
    return { payees: Object.fromEntries(addPayees({ payees, txs })), payers: addPayers(row) }
  }

  override async changeRows(
    keys: readonly string[],
    change: (row: LocalHistoryRow | undefined, key: string) => LocalHistoryRow | undefined,
  ): Promise<void> {
    await super.changeRows(keys, (row, key) => {
      const changed = change(row, key)
      if (!changed) return undefined
      const { payees = row?.payees, payers = row?.payers, approvals = row?.approvals } = changed
      const given = readApprovals({ ...(row ?? emptyRow), approvals })
      return {
        ...changed,
        approvals: given.length > 0 ? given : undefined,
        payees: row && payees === row.payees ? keepPayees(row) : payees,
        payers: row && payers === row.payers ? addPayers(row).slice(-MAX_PARTIES) : payers,
      }
    })
  }

  /** Of every account, also of watched ones, by account key. */
  getParties(): Promise<ReadonlyMap<string, Parties>> {
    return this.getExcerpts()
  }

  /** Whom these accounts have paid, also long ago. */
  async getPayees(
    accounts: Account[],
  ): Promise<{ address: string; networkId: string; isCertain: boolean }[]> {
    const rows = await this.getRows(accounts.map(buildKey))
    return accounts.flatMap((account) => {
      const { pendingTxs, confirmedTxs, payees } = rows.get(buildKey(account)) ?? emptyRow
      return addPayees({ payees, txs: [...pendingTxs, ...confirmedTxs] }).map(([address, isCertain]) => ({
        address,
        networkId: account.networkId,
        isCertain,
      }))
    })
  }

  async getGivenApprovals(account: Account): Promise<GivenApproval[]> {
    return readApprovals(await this.getAccount(account))
  }

  /** Nothing changes for those that are known. */
  async addGivenApprovals({ given, ...account }: Account & { given: GivenApproval[] }): Promise<void> {
    await this.changeAccount(account, (row) => ({ ...row, approvals: [...given, ...readApprovals(row)] }))
  }

  /** With what the chain says that is left of them. Of what waits for its block, it can't tell yet. */
  async updateGivenApprovals({ told, ...account }: Account & { told: GivenApproval[] }): Promise<void> {
    await this.changeAccount(account, (row) =>
      row.pendingTxs.length > 0 ? undefined : { ...row, approvals: [...readApprovals(row), ...told] },
    )
  }

  /** Nothing changes for an account to which `change` has nothing to say. */
  async changeAccount(
    account: Account,
    change: (row: LocalHistoryRow) => LocalHistoryRow | undefined,
  ): Promise<void> {
    await this.changeRow(buildKey(account), (row = emptyRow) => change(row))
  }

  async getAccount(account: Account): Promise<LocalHistoryRow> {
    return (await this.getRow(buildKey(account))) ?? emptyRow
  }

  async saveLocalHistoryTxs({
    pendingTxs,
    confirmedTxs,
    ...account
  }: Account & { pendingTxs?: AccountHistoryTx[]; confirmedTxs?: AccountHistoryTx[] }): Promise<void> {
    const key = buildKey(account)
    if (!pendingTxs?.length && !confirmedTxs?.length) return
    const now = Date.now()
    const stamped = pendingTxs?.map((tx) => ({
      ...tx,
      decodedTx: { ...tx.decodedTx, createdAt: now, updatedAt: now },
    }))
    await this.changeRow(key, (row = emptyRow) => ({
      ...row,
      pendingTxs: stamped
        ? uniqueTxsById([...stamped, ...row.pendingTxs]).filter(isPendingTx)
        : row.pendingTxs,
      confirmedTxs: confirmedTxs
        ? addConfirmed({ known: row.confirmedTxs, added: confirmedTxs })
        : row.confirmedTxs,
    }))
  }

  async updateLocalHistoryConfirmedTxStatus({
    txid,
    status,
    ...account
  }: Account & { txid: string; status: EDecodedTxStatus }): Promise<void> {
    await this.changeAccount(account, (row) => {
      const at = row.confirmedTxs.findIndex(({ decodedTx }) => decodedTx.txid === txid)
      const tx = row.confirmedTxs[at]
      if (!tx || tx.decodedTx.status === status) return undefined
      const changed = { ...tx, decodedTx: { ...tx.decodedTx, status } }
      return { ...row, confirmedTxs: row.confirmedTxs.with(at, changed) }
    })
  }

  async removeAccounts(accounts: Account[]): Promise<void> {
    await this.removeRows(accounts.map(buildKey))
  }

  /** What removed accounts have signed goes to whoever has the same key: else nobody could speed it up or cancel it. */
  async passOn({
    removed,
    heirs,
  }: {
    removed: (Account & { accountId: string })[]
    /** Account ids by account key. */
    heirs: ReadonlyMap<string, string>
  }): Promise<void> {
    const removedIds = new Set(removed.map(({ accountId }) => accountId))
    const inherited = removed.map(buildKey).filter((key) => heirs.has(key))
    await this.changeRows(inherited, (row, key) => {
      const accountId = heirs.get(key)
      if (!row || !accountId) return undefined
      const passOn = (tx: AccountHistoryTx): AccountHistoryTx =>
        removedIds.has(tx.decodedTx.accountId) ? { ...tx, decodedTx: { ...tx.decodedTx, accountId } } : tx
      const payments = Object.entries(row.payments).map(([id, { refused, overtaken, ...payment }]) => [
        id,
        { ...payment, refused: refused && passOn(refused), overtaken: overtaken && passOn(overtaken) },
      ])
      return {
        ...row,
        pendingTxs: row.pendingTxs.map(passOn),
        confirmedTxs: row.confirmedTxs.map(passOn),
        payments: Object.fromEntries(payments),
      }
    })
  }

  /** With them ends what was kept to send them again. */
  async clearLocalHistoryPendingTxs(): Promise<void> {
    const waiting = [...(await this.getMarkedRows()).keys()]
    await this.changeRows(waiting, (row) => row && keepHalvedPayments(row))
  }

  /** What waits for its block stays: a next payment would take its nonce, and with that its place. */
  async clearLocalHistoryConfirmedTxs(): Promise<void> {
    await this.changeAll((row) => ({ ...row, confirmedTxs: [], payees: {}, payers: [] }))
  }

  /** Also what is kept of a payment for the case that its block is taken back. */
  async clearLocalHistory(): Promise<void> {
    await this.changeAll((row) => ({ ...keepHalvedPayments(row), confirmedTxs: [], payees: {}, payers: [] }))
  }

  /** A few at a time: the thousands of histories of a large wallet take more memory than a phone has. */
  private async changeAll(change: (row: LocalHistoryRow) => LocalHistoryRow): Promise<void> {
    for (const keys of splitIntoChunks({ items: await this.getAllKeys(), size: 50 })) {
      await this.changeRows(keys, (row) => row && change(row))
      await wait(0)
    }
  }

  async getLocalHistoryTxById({
    historyId,
    ...account
  }: Account & { historyId: string }): Promise<AccountHistoryTx | undefined> {
    const { pendingTxs, confirmedTxs } = await this.getAccount(account)
    return [...pendingTxs, ...confirmedTxs].find(({ id }) => id === historyId)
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
    return [...(await this.getMarkedRows()).values()].flatMap(({ pendingTxs }) => pendingTxs)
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
    list: 'pendingTxs' | 'confirmedTxs'
    accounts: Account[]
    tokenIdOnNetwork?: string
  }): Promise<AccountHistoryTx[]> {
    const rows = await this.getRows(accounts.map(buildKey))
    return arrangeLocalTxs({ txs: [...rows.values()].flatMap((row) => row[list]), tokenIdOnNetwork })
  }
}
