import { POLLING_INTERVAL_FOR_HISTORY } from '@shared/constants/polling'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { backgroundClass } from '../../api/backgroundClass'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import type { DelegatedArgs } from '../../api/DelegatedArgs'
import { checkAllPendingTxs, checkIsAnyPending } from './pending/allPendingTxs'
import type { ApiAccount } from '../account/queries/ApiAccount'
import { batchUpdateLocalHistoryTxs } from './pending/batchUpdateLocalHistoryTxs'
import { createPolling } from './pending/createPolling'
import { decodeOnChainHistoryTx } from './onChain/decodeOnChainHistoryTx'
import { fetchAccountHistory } from './list/fetchAccountHistory'
import { fetchAccountOnChainHistory } from './onChain/fetchAccountOnChainHistory'
import { fetchHistoryTxDetails } from './onChain/fetchHistoryTxDetails'
import type { Suspects } from './pending/findLastingSuspects'
import { fetchReplaceStates } from './pending/fetchReplaceStates'
import { getAccountsLocalHistoryTxs } from './list/getAccountsLocalHistoryTxs'
import { getApiAccount } from '../account/queries/getApiAccount'
import { getHistoryAccounts } from './list/getHistoryAccounts'
import { getReplaceInfoForBtc } from './pending/getReplaceInfoForBtc'
import { omitReplacedTxs } from './list/mergeHistoryTxs'
import { migrateFilterScamHistorySetting } from './migrateFilterScamHistorySetting'
import type { HistoryNews } from './pending/planHistoryUpdate'
import { saveSendConfirmHistoryTxs } from './pending/saveSendConfirmHistoryTxs'

type AccountQuery = { accountId: string; networkId: string }

/** An account's transactions: what the chain tells of them, joined with what was sent from this device. */
@backgroundClass()
export class ServiceHistory extends ServiceBase {
  private readonly fetchReplaceStates = memoize(
    (params: { txids: string[] }) => fetchReplaceStates({ ...params, backgroundApi: this.backgroundApi }),
    { maxAge: getTimeDurationMs({ minute: 3 }), max: 10 },
  )

  private readonly overtakenSuspects: Suspects = new Map()
  private readonly undoneSuspects: Suspects = new Map()

  private readonly pendingTxsPolling = createPolling({
    checkIsNeeded: () => checkIsAnyPending(this.backgroundApi),
    run: () =>
      runAndLogFailure('Pending transactions could not be checked', () =>
        checkAllPendingTxs({ backgroundApi: this.backgroundApi, suspects: this.overtakenSuspects }),
      ),
    intervalMs: POLLING_INTERVAL_FOR_HISTORY,
  })

  /** Follows what was sent before the app was last closed. */
  followPendingTxs(): void {
    this.pendingTxsPolling.start()
  }

  @backgroundMethod()
  fetchAccountHistory(args: Omit<DelegatedArgs<typeof fetchAccountHistory>, 'suspects'>) {
    const { backgroundApi, undoneSuspects: suspects } = this
    return fetchAccountHistory({ ...args, backgroundApi, suspects })
  }

  fetchAccountOnChainHistory = this.forScreens(fetchAccountOnChainHistory)

  @backgroundMethod()
  batchUpdateLocalHistoryTxs(news: HistoryNews[]) {
    return batchUpdateLocalHistoryTxs({ news, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  async saveSendConfirmHistoryTxs(args: DelegatedArgs<typeof saveSendConfirmHistoryTxs>): Promise<void> {
    await saveSendConfirmHistoryTxs({ ...args, backgroundApi: this.backgroundApi })
    this.pendingTxsPolling.start()
  }

  getAccountsLocalHistoryTxs = this.forScreens(getAccountsLocalHistoryTxs)

  @backgroundMethod()
  async getAllNetworksPendingTxs({
    allNetworkAccounts,
    ...query
  }: AccountQuery & { allNetworkAccounts?: ApiAccount[] }): Promise<AccountHistoryTx[]> {
    const { backgroundApi } = this
    const accounts = allNetworkAccounts ?? (await getHistoryAccounts({ ...query, backgroundApi }))
    const { localHistory } = backgroundApi.simpleDb
    return omitReplacedTxs(await localHistory.getAccountsLocalHistoryPendingTxs(accounts))
  }

  @backgroundMethod()
  async getAccountLocalHistoryPendingTxs(
    account: Partial<ApiAccount> & { networkId: string },
  ): Promise<AccountHistoryTx[]> {
    const { localHistory } = this.backgroundApi.simpleDb
    return omitReplacedTxs(await localHistory.getAccountLocalHistoryPendingTxs(account))
  }

  @backgroundMethod()
  async getLocalHistoryTxById({
    historyId,
    ...query
  }: AccountQuery & { historyId: string }): Promise<AccountHistoryTx | undefined> {
    const { backgroundApi } = this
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
    return nonces.length > 0 ? Math.min(...nonces) : undefined
  }

  /** Of every account. */
  @backgroundMethod()
  async clearLocalHistoryPendingTxs(): Promise<void> {
    await this.backgroundApi.simpleDb.localHistory.clearLocalHistoryPendingTxs()
  }

  fetchHistoryTxDetails = this.forScreens(fetchHistoryTxDetails)

  @backgroundMethod()
  fetchTxDetails(args: AccountQuery & { txid: string }) {
    return this.fetchHistoryTxDetails(args)
  }

  decodeOnChainHistoryTx = this.forScreens(decodeOnChainHistoryTx)

  @backgroundMethod()
  getReplaceInfoForBtc(args: AccountQuery & { txid: string }) {
    const { backgroundApi, fetchReplaceStates: fetchStates } = this
    return getReplaceInfoForBtc({ ...args, backgroundApi, fetchStates })
  }

  @backgroundMethod()
  migrateFilterScamHistorySetting(): Promise<void> {
    return migrateFilterScamHistorySetting(this.backgroundApi)
  }
}
