import type { BtcFreshAddressRecord } from '@background/dbs/simple/entities/SimpleDbEntityBTCFreshAddress'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerReply } from '@shared/endpoints/serverCalls'
import { NotImplemented } from '@shared/errors'
import type { DBAccount } from '@shared/types/dbAccount'
import type { AccountDetails } from '@shared/types/serverAccount'
import type { ServerFeeEstimate } from '@shared/types/serverFee'
import type { TokenDetail } from '@shared/types/serverToken'
import type {
  CustomRpcEndpointStatus,
  FetchAccountDetailsParams,
  FetchAccountHistoryDetailParams,
  FetchFeeEstimateParams,
  FetchTokenDetailsParams,
  FetchTokenListParams,
  ServerAnswer,
} from './types'
import { VaultHistoryBase } from './VaultHistoryBase'

type AccountDetailsAnswer = ServerAnswer<AccountDetails>
type TokenListAnswer = ServerAnswer<ServerReply<'fetchTokenList'>>
type TokenDetailsAnswer = ServerAnswer<TokenDetail[]>
type HistoryDetailAnswer = ServerAnswer<ServerReply<'fetchHistoryDetail'>>
type FeeEstimateAnswer = ServerAnswer<ServerFeeEstimate>

/** A list goes out as its key repeated. What is missing stays out. */
const paramsSerializer = { indexes: null }

/**
 * Balances, tokens and transactions, from the wallet server or, on a network that it doesn't serve, from the network's
 * own node. Both answer in the server's form, so that callers needn't know which.
 */
export class VaultDataBase extends VaultHistoryBase {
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
    return (await this.isCustomNetwork()) ? this.estimateFeeByRpc(params) : this.estimateFeeByApi(params)
  }

  async fetchAccountDetailsByApi({
    accountId,
    signal,
    ...params
  }: FetchAccountDetailsParams): Promise<AccountDetailsAnswer> {
    const { client, headers } = await this.getServer({ accountId })
    return client.get(serverCalls.fetchAccount.path, { params, paramsSerializer, headers, signal })
  }

  async fetchTokenListByApi({
    accountId,
    signal,
    flag = '',
    requestApiParams,
  }: FetchTokenListParams): Promise<TokenListAnswer> {
    const { client, headers } = await this.getServer({ accountId })
    // Stored lists of tokens may have holes.
    const contractList = requestApiParams.contractList?.filter((contract) => typeof contract === 'string')
    const body = { ...requestApiParams, contractList }
    return client.post(serverCalls.fetchTokenList.path, body, { params: { flag }, headers, signal })
  }

  async fetchTokenDetailsByApi({
    accountId,
    signal,
    ...body
  }: FetchTokenDetailsParams): Promise<TokenDetailsAnswer> {
    const { client, headers } = await this.getServer({ accountId })
    return client.post(serverCalls.fetchTokenDetails.path, body, { headers, signal })
  }

  async fetchAccountHistoryDetailByApi({
    accountId,
    signal,
    ...params
  }: FetchAccountHistoryDetailParams): Promise<HistoryDetailAnswer> {
    const { client, headers } = await this.getServer({ accountId })
    return client.get(serverCalls.fetchHistoryDetail.path, { params, paramsSerializer, headers, signal })
  }

  async estimateFeeByApi({ accountId, signal, ...body }: FetchFeeEstimateParams): Promise<FeeEstimateAnswer> {
    const { client, headers } = await this.getServer({ accountId })
    return client.post(serverCalls.estimateFee.path, body, { headers, signal })
  }

  async fetchAccountDetailsByRpc(_params: FetchAccountDetailsParams): Promise<AccountDetailsAnswer> {
    throw new NotImplemented()
  }

  async fetchTokenListByRpc(_params: FetchTokenListParams): Promise<TokenListAnswer> {
    throw new NotImplemented()
  }

  async fetchTokenDetailsByRpc(_params: FetchTokenDetailsParams): Promise<TokenDetailsAnswer> {
    throw new NotImplemented()
  }

  async fetchAccountHistoryDetailByRpc(
    _params: FetchAccountHistoryDetailParams,
  ): Promise<HistoryDetailAnswer> {
    throw new NotImplemented()
  }

  async estimateFeeByRpc(_params: FetchFeeEstimateParams): Promise<FeeEstimateAnswer> {
    throw new NotImplemented()
  }

  async fillAccountDetails({ accountDetails }: { accountDetails: AccountDetails }): Promise<AccountDetails> {
    return accountDetails
  }

  async fillTokensDetails({ tokensDetails }: { tokensDetails: TokenDetail[] }): Promise<TokenDetail[]> {
    return tokensDetails
  }

  async exchangeToken(): Promise<void> {}

  async resolveDomainName(_params: { name: string }): Promise<{ names: { value: string }[] } | undefined> {
    return undefined
  }

  async verifyMessage(_params: {
    message: string
    address: string
    signature: string
    format?: string
  }): Promise<{ valid: boolean }> {
    throw new NotImplemented()
  }

  async proxyJsonRPCCall(_request: { method: string; params?: unknown }): Promise<unknown> {
    throw new NotImplemented()
  }

  async getCustomRpcEndpointStatus(_params: {
    rpcUrl: string
    validateChainId?: boolean
  }): Promise<CustomRpcEndpointStatus> {
    throw new NotImplemented()
  }

  async checkFeeSupportInfo(_params: { rpcUrl: string }): Promise<{ isEIP1559FeeEnabled: boolean }> {
    throw new NotImplemented()
  }

  async deriveAddressesByPaths(_params: {
    dbAccount: DBAccount
    paths: string[]
  }): Promise<Record<string, string>> {
    throw new NotImplemented()
  }

  async fetchFreshAddresses(_params: {
    dbAccount: DBAccount
    deriveType: string
  }): Promise<BtcFreshAddressRecord> {
    throw new NotImplemented()
  }

  private isCustomNetwork(): Promise<boolean> {
    return this.backgroundApi.serviceNetwork.isCustomNetwork({ networkId: this.networkId })
  }

  private async getServer({ accountId }: { accountId?: string }) {
    const { serviceAccountProfile } = this.backgroundApi
    const [client, headers] = await Promise.all([
      serviceAccountProfile.getClient(EServiceEndpointEnum.Wallet),
      serviceAccountProfile._getWalletTypeHeader({ accountId }),
    ])
    return { client, headers }
  }
}
