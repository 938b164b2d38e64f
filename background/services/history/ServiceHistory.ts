/*
 * Gathers what screens and other services ask about an account's transactions. Larger jobs live in
 * functions of their own, which forScreens turns into methods that already have the background
 * API. The short ones here find the account's address where needed and read the local store. Lists
 * of pending entries leave out those that a later one has replaced. Clearing the pending ones
 * first keeps a record of those already signed.
 */
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import type { ApiAccount } from '../account/queries/ApiAccount'
import { decodeOnChainHistoryTx } from './onChain/decodeOnChainHistoryTx'
import { fetchAccountHistory } from './list/fetchAccountHistory'
import { fetchAccountOnChainHistory } from './onChain/fetchAccountOnChainHistory'
import { fetchHistoryTxDetails } from './onChain/fetchHistoryTxDetails'
import { findHistoryTeller } from './onChain/findHistoryTeller'
import { findNewTokens } from './onChain/findNewTokens'
import { fetchReplaceStates } from './accelerator/fetchReplaceStates'
import { getAccountsLocalHistoryTxs } from './list/getAccountsLocalHistoryTxs'
import { getApiAccount } from '../account/queries/getApiAccount'
import { getHistoryAccounts } from './list/getHistoryAccounts'
import { getReplaceInfoForBtc } from './accelerator/getReplaceInfoForBtc'
import { omitReplacedTxs } from '../journal/paymentFamily'
import { migrateFilterScamHistorySetting } from './migrateFilterScamHistorySetting'

type AccountQuery = { accountId: string; networkId: string }

/** An account's transactions: what the chain tells of them, joined with what was sent from this device. */
export class ServiceHistory extends ServiceBase {
  /**
   * Inside the arrow function the name means the imported function, not this field. The same ids
   * asked again within three minutes get the kept answer, and ten answers are kept at most.
   */
  private readonly fetchReplaceStates = memoize(
    (params: { txids: string[] }) => fetchReplaceStates({ ...params, backgroundApi: this.backgroundApi }),
    { maxAge: getTimeDurationMs({ minute: 3 }), max: 10 },
  )

  /**
   * Callers pass the query alone, as forScreens adds backgroundApi.
   */
  fetchAccountHistory = this.forScreens(fetchAccountHistory)
  fetchAccountOnChainHistory = this.forScreens(fetchAccountOnChainHistory)
  findHistoryTeller = this.forScreens(findHistoryTeller)

  getAccountsLocalHistoryTxs = this.forScreens(getAccountsLocalHistoryTxs)

  @backgroundMethod()
  async getAllNetworksPendingTxs({
    allNetworkAccounts,
    ...query
  }: AccountQuery & { allNetworkAccounts?: ApiAccount[] }): Promise<AccountHistoryTx[]> {
    const { backgroundApi } = this
    // A caller that already has the accounts passes them and spares the lookup.
    const accounts = allNetworkAccounts ?? (await getHistoryAccounts({ ...query, backgroundApi }))
    const { localHistory } = backgroundApi.simpleDb
    return omitReplacedTxs(await localHistory.getAccountsLocalHistoryPendingTxs(accounts))
  }

  @backgroundMethod()
  async getAccountLocalHistoryPendingTxs(
    account: Partial<ApiAccount> & { networkId: string },
  ): Promise<AccountHistoryTx[]> {
    // Takes the account's address as given, without the lookup that the methods with an accountId
    // do.
    const { localHistory } = this.backgroundApi.simpleDb
    return omitReplacedTxs(await localHistory.getAccountLocalHistoryPendingTxs(account))
  }

  @backgroundMethod()
  async getLocalHistoryTxById({
    historyId,
    ...query
  }: AccountQuery & { historyId: string }): Promise<AccountHistoryTx | undefined> {
    const { backgroundApi } = this
    // The store finds its rows by the account's address, which the query doesn't have.
    const account = await getApiAccount({ ...query, backgroundApi })
    return backgroundApi.simpleDb.localHistory.getLocalHistoryTxById({ ...account, historyId })
  }

  @backgroundMethod()
  async getAccountLocalPendingTxsNonceList(query: AccountQuery): Promise<number[]> {
    const { backgroundApi } = this
    const account = await getApiAccount({ ...query, backgroundApi })
    return backgroundApi.simpleDb.localHistory.getPendingNonceList(account)
  }

  /** Nothing when none of the account's transactions waits. */
  @backgroundMethod()
  async getLocalHistoryMinPendingNonce(account: {
    networkId: string
    accountAddress: string
  }): Promise<number | undefined> {
    const nonces = await this.backgroundApi.simpleDb.localHistory.getPendingNonceList(account)
    // Math.min of nothing is Infinity, which a caller would take for a nonce. For [7, 5] the
    // answer is 5.
    return nonces.length > 0 ? Math.min(...nonces) : undefined
  }

  /** Of every account. Nothing more is sent or asked for them, but the network may still have them. */
  @backgroundMethod()
  async clearLocalHistoryPendingTxs(): Promise<void> {
    const { askedPayments, localHistory } = this.backgroundApi.simpleDb
    for (const { pendingTxs, payments } of (await localHistory.getMarkedRows()).values()) {
      // The entry's id is also the key of its payment record.
      for (const { id: uuid, replacedId, decodedTx } of pendingTxs) {
        // Without a payment record there is no signedTx, and the entry is passed over below. The
        // record's own actions go before the decoded ones.
        const { signedTx, actions = decodedTx.actions } = payments[uuid] ?? {}
        // What is only halfway stays where it is.
        if (!signedTx || signedTx.commitTx || replacedId !== undefined) continue
        // Built from copies: the raw transaction is left out of the record, and the status Dropped
        // goes into it without touching the stored entry.
        await askedPayments.add({
          uuid,
          accountId: decodedTx.accountId,
          networkId: decodedTx.networkId,
          signedTx: { ...signedTx, rawTx: '' },
          decodedTx: { ...decodedTx, actions, status: EDecodedTxStatus.Dropped },
          askedAt: Date.now(),
        })
      }
    }
    // Comes last, since the records above are made from the rows that it clears. If one of them
    // can't be written, the error ends the method before anything is cleared.
    await localHistory.clearLocalHistoryPendingTxs()
  }

  fetchHistoryTxDetails = this.forScreens(fetchHistoryTxDetails)

  @backgroundMethod()
  fetchTxDetails(args: AccountQuery & { txid: string }) {
    return this.fetchHistoryTxDetails(args)
  }

  decodeOnChainHistoryTx = this.forScreens(decodeOnChainHistoryTx)
  findNewTokens = this.forScreens(findNewTokens)

  @backgroundMethod()
  getReplaceInfoForBtc(args: AccountQuery & { txid: string }) {
    // The field can be taken off the service and passed on, because its function is an arrow that
    // keeps its own this.
    const { backgroundApi, fetchReplaceStates: fetchStates } = this
    return getReplaceInfoForBtc({ ...args, backgroundApi, fetchStates })
  }

  @backgroundMethod()
  migrateFilterScamHistorySetting(): Promise<void> {
    return migrateFilterScamHistorySetting(this.backgroundApi)
  }
}
