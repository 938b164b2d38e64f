import type { ServerReply } from '@shared/endpoints/serverCalls'
import { KelvraError, NotImplemented, UnknownBalanceError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { AccountDetails } from '@shared/types/serverAccount'
import type { ServerFeeEstimate } from '@shared/types/serverFee'
import type { TokenDetail } from '@shared/types/serverToken'
import type { ProviderBasic } from './customRpc/ProviderBasic'
import { replaceFee } from './fees/replaceFee'
import type {
  CustomRpcEndpoint,
  CustomRpcEndpointStatus,
  ExplorerHistory,
  FeeEstimateAnswer,
  FeeFacts,
  FetchAccountDetailsParams,
  FetchAccountHistoryDetailParams,
  FetchFeeEstimateParams,
  FetchTokenDetailsParams,
  FetchTokenListParams,
  FixedFeeQuery,
  NodeState,
  ServerAnswer,
} from './types'
import { VaultHistoryBase } from './VaultHistoryBase'

type AccountDetailsAnswer = ServerAnswer<AccountDetails>
type TokenListAnswer = ServerAnswer<ServerReply<'fetchTokenList'>>
type TokenDetailsAnswer = ServerAnswer<TokenDetail[]>
type HistoryDetailAnswer = ServerAnswer<ServerReply<'fetchHistoryDetail'>>

/**
 * Balances, tokens and transactions, from the wallet server or, on a network that it doesn't serve, from the network's
 * own node. Both answer in the server's form, so that callers needn't know which.
 */
export abstract class VaultDataBase extends VaultHistoryBase {
  async fetchAccountDetails(params: FetchAccountDetailsParams): Promise<AccountDetailsAnswer> {
    return (await this.isCustomNetwork())
      ? this.fetchAccountDetailsByRpc(params)
      : this.fetchAccountDetailsByApi(params)
  }

  async fetchTokenList(params: FetchTokenListParams): Promise<TokenListAnswer> {
    return (await this.isCustomNetwork())
      ? this.fetchTokenListByRpc(params)
      : this.fetchTokenListByApi(params)
  }

  async fetchTokenDetails(params: FetchTokenDetailsParams): Promise<TokenDetailsAnswer> {
    return (await this.isCustomNetwork())
      ? this.fetchTokenDetailsByRpc(params)
      : this.fetchTokenDetailsByApi(params)
  }

  async fetchAccountHistoryDetail(params: FetchAccountHistoryDetailParams): Promise<HistoryDetailAnswer> {
    return (await this.isCustomNetwork())
      ? this.fetchAccountHistoryDetailByRpc(params)
      : this.fetchAccountHistoryDetailByApi(params)
  }

  /** `convertFeeEstimate` gives the form in which fees are chosen. */
  async estimateFee(params: FetchFeeEstimateParams): Promise<FeeEstimateAnswer> {
    const answer = await ((await this.isCustomNetwork())
      ? this.estimateFeeByRpc(params)
      : this.estimateFeeByApi(params))
    const { data: estimate } = answer.data
    const fee = await this.findFixedFee({ encodedTx: params.encodedTx, estimate })
    return fee ? { data: { data: replaceFee({ estimate, fee: { ...fee, isFixed: true } }) } } : answer
  }

  /** By what the wallet knows itself: whoever names a wrong fee can also call it usual. */
  async checkIsHighFee({ feeAmount, encodedTx }: FeeFacts): Promise<boolean> {
    const { highFee } = await this.getVaultSettings()
    const { inputs } = readFields(encodedTx)
    // Where a payment is put together of coins, each of them costs its part.
    const size = Array.isArray(inputs) ? Math.max(1, inputs.length / 10) : 1
    return highFee !== undefined && toDecimal(feeAmount).gt(toDecimal(highFee).times(size))
  }

  /** That of a transaction which keeps it, whatever the network asks for now. */
  protected async findFixedFee(_query: FixedFeeQuery): Promise<Partial<ServerFeeEstimate> | undefined> {
    return undefined
  }

  async fetchAccountDetailsByApi({
    accountId,
    signal,
    ...request
  }: FetchAccountDetailsParams): Promise<AccountDetailsAnswer> {
    const data = await this.backgroundApi.callServer('fetchAccount', request, { accountId, signal })
    return { data: { data } }
  }

  async fetchTokenListByApi({
    accountId,
    signal,
    flag = '',
    requestApiParams,
  }: FetchTokenListParams): Promise<TokenListAnswer> {
    // Stored lists of tokens may have holes.
    const contractList = requestApiParams.contractList?.filter((contract) => typeof contract === 'string')
    const request = { ...requestApiParams, contractList }
    const options = { accountId, signal, query: { flag } }
    return { data: { data: await this.backgroundApi.callServer('fetchTokenList', request, options) } }
  }

  async fetchTokenDetailsByApi({
    accountId,
    signal,
    ...request
  }: FetchTokenDetailsParams): Promise<TokenDetailsAnswer> {
    const data = await this.backgroundApi.callServer('fetchTokenDetails', request, { accountId, signal })
    return { data: { data } }
  }

  async fetchAccountHistoryDetailByApi({
    accountId,
    signal,
    withBalanceChanges: _withBalanceChanges,
    ...request
  }: FetchAccountHistoryDetailParams): Promise<HistoryDetailAnswer> {
    const data = await this.backgroundApi.callServer('fetchHistoryDetail', request, { accountId, signal })
    return { data: { data } }
  }

  async estimateFeeByApi({
    accountId,
    signal,
    ...request
  }: FetchFeeEstimateParams): Promise<FeeEstimateAnswer> {
    const data = await this.backgroundApi.callServer('estimateFee', request, { accountId, signal })
    return { data: { data } }
  }

  /** Answers in the server's form, from the network's own node. */
  async getRpcClient(): Promise<ProviderBasic> {
    throw new UnknownBalanceError()
  }

  async fetchAccountDetailsByRpc(params: FetchAccountDetailsParams): Promise<AccountDetailsAnswer> {
    return (await this.getRpcClient()).getAccount(params)
  }

  async fetchTokenListByRpc(params: FetchTokenListParams): Promise<TokenListAnswer> {
    return (await this.getRpcClient()).listAccountToken(params)
  }

  async fetchTokenDetailsByRpc(params: FetchTokenDetailsParams): Promise<TokenDetailsAnswer> {
    return (await this.getRpcClient()).queryAccountToken(params)
  }

  async fetchAccountHistoryDetailByRpc(
    params: FetchAccountHistoryDetailParams,
  ): Promise<HistoryDetailAnswer> {
    return (await this.getRpcClient()).getAccountHistoryDetail(params)
  }

  async estimateFeeByRpc(_params: FetchFeeEstimateParams): Promise<FeeEstimateAnswer> {
    throw new UnknownBalanceError()
  }

  async fillAccountDetails({ accountDetails }: { accountDetails: AccountDetails }): Promise<AccountDetails> {
    return accountDetails
  }

  async fillTokensDetails({ tokensDetails }: { tokensDetails: TokenDetail[] }): Promise<TokenDetail[]> {
    return tokensDetails
  }

  /** The newest transactions, by the network's block explorer. Nothing where it has none that tells. */
  async fetchExplorerHistory(_params: { accountAddress: string }): Promise<ExplorerHistory | undefined> {
    return undefined
  }

  /** Whether the vault's own server takes its credential, if it asks for one. */
  async checkToken(): Promise<boolean> {
    return true
  }

  /** Renews the credential for the vault's own server, where it has one. */
  async exchangeToken(): Promise<void> {}

  /** The answer of the user's own node, unread. */
  async proxyJsonRPCCall(_request: { method: string; params?: unknown }): Promise<unknown> {
    throw new NotImplemented()
  }

  /** Measures a node. Rejects when it doesn't answer, or belongs to another network. */
  async getCustomRpcEndpointStatus({
    rpcUrl,
    validateChainId,
  }: CustomRpcEndpoint): Promise<CustomRpcEndpointStatus> {
    const startedAt = performance.now()
    const { bestBlockNumber, checkIsOfNetwork } = await this.readNode(rpcUrl)
    const responseTime = Math.floor(performance.now() - startedAt)
    // Also where there was no number to be read.
    if (!(bestBlockNumber > 0)) throw new KelvraError('The node gave no readable answer')
    if (validateChainId && checkIsOfNetwork && !(await checkIsOfNetwork())) {
      throw new KelvraError('Invalid chainId')
    }
    return { responseTime, bestBlockNumber }
  }

  protected async readNode(_rpcUrl: string): Promise<NodeState> {
    throw new NotImplemented()
  }

  /** EVM: which network any node belongs to, by its own words. */
  async getChainIdOfNode(_params: { rpcUrl: string }): Promise<number> {
    throw new NotImplemented()
  }

  /** EVM: what fees a node's network knows. */
  async checkFeeSupportInfo(_params: { rpcUrl: string }): Promise<{ isEIP1559FeeEnabled: boolean }> {
    throw new NotImplemented()
  }

  private isCustomNetwork(): Promise<boolean> {
    return this.backgroundApi.serviceNetwork.isCustomNetwork({ networkId: this.networkId })
  }
}
