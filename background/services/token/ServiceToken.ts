import type { CustomToken } from '@background/dbs/simple/customTokenRecords'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { normalizeTokenContractAddress } from '@shared/tokens/tokenKeys'
import type { AccountTokenList, TokenDetail } from '@shared/types/serverToken'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import { AbortGroup } from '../../api/AbortGroup'
import type { RiskChoices } from './applyRiskChoices'
import { createTokenListCache } from './createTokenListCache'
import { fetchAccountTokens } from './fetchAccountTokens'
import type { AccountTokensQuery } from './fetchAccountTokens'
import { fetchTokenInfoFromNode, fetchTokenInfoFromServer } from './fetchTokenInfo'
import type { TokenQuery } from './fetchTokenInfo'
import { fetchTokensDetails } from './fetchTokensDetails'
import { getAccountLocalTokens } from './getAccountLocalTokens'
import { getToken } from './getToken'
import { mergeTokenMetadataWithCustomDataSync } from './mergeTokenMetadataWithCustomData'
import { searchTokens } from './searchTokens'
import { updateAccountLocalTokens } from './updateAccountLocalTokens'

type OfNetwork = { networkId: string }

/** What tokens are, what accounts hold of them, and what that is worth. */
export class ServiceToken extends ServiceBase {
  private readonly tokenListRequests = new AbortGroup()

  private readonly tokenListCache = createTokenListCache({
    write: (lists) =>
      runAndLogFailure('Token lists could not be stored', () =>
        this.backgroundApi.simpleDb.localTokens.updateAccountTokenListByCache(lists),
      ),
    quietMs: getTimeDurationMs({ seconds: 3 }),
  })

  private readonly fetchKnownTokenInfo = memoize(
    (query: TokenQuery) => fetchTokenInfoFromServer({ ...query, backgroundApi: this.backgroundApi }),
    { max: 10, maxAge: getTimeDurationMs({ minute: 3 }) },
  )

  private readonly readRiskChoices = memoize(
    async ({ networkId }: OfNetwork): Promise<RiskChoices> => {
      const { riskTokenManagement } = this.backgroundApi.simpleDb
      const [blockedTokens, unblockedTokens] = await Promise.all([
        riskTokenManagement.getBlockedTokens({ networkId }),
        riskTokenManagement.getUnblockedTokens({ networkId }),
      ])
      return { blockedTokens, unblockedTokens }
    },
    { max: 50, maxAge: getTimeDurationMs({ minute: 1 }) },
  )

  @backgroundMethod()
  fetchAccountTokens(query: AccountTokensQuery): Promise<AccountTokenList> {
    const { backgroundApi, tokenListCache } = this
    return this.tokenListRequests.run((signal) =>
      fetchAccountTokens({ ...query, backgroundApi, signal, keepLists: tokenListCache.add }),
    )
  }

  /** Of all accounts. The requests reject. */
  @backgroundMethod()
  async abortFetchAccountTokens(): Promise<void> {
    this.tokenListRequests.abort()
  }

  searchTokens = this.forScreens(searchTokens)
  getToken = this.forScreens(getToken)

  /** Null for all networks at once. */
  @backgroundMethod()
  async getNativeToken({
    tokenIdOnNetwork,
    ...query
  }: OfNetwork & { accountId: string; tokenIdOnNetwork?: string }): Promise<TokenInfo | null> {
    if (networkHelpers.isAllNetwork(query)) return null
    return this.getToken({
      ...query,
      tokenIdOnNetwork: tokenIdOnNetwork ?? (await this.getNativeTokenAddress(query)),
    })
  }

  /** Empty on most networks. */
  @backgroundMethod()
  async getNativeTokenAddress({ networkId }: OfNetwork): Promise<string> {
    const { networkInfo } = await this.backgroundApi.serviceNetwork.getVaultSettings({ networkId })
    return networkInfo[networkId]?.nativeTokenAddress ?? networkInfo.default.nativeTokenAddress ?? ''
  }

  fetchTokensDetails = this.forScreens(fetchTokensDetails)

  /** Without balances. */
  @backgroundMethod()
  async fetchTokenInfoOnly(query: TokenQuery): Promise<TokenDetail | undefined> {
    const { serviceNetwork } = this.backgroundApi
    return (await serviceNetwork.isCustomNetwork(query))
      ? fetchTokenInfoFromNode(query)
      : this.fetchKnownTokenInfo(query)
  }

  @backgroundMethod()
  async mergeTokenMetadataWithCustomData(params: {
    token: TokenInfo
    customTokens: CustomToken[]
    networkId: string
  }): Promise<TokenInfo> {
    return mergeTokenMetadataWithCustomDataSync(params)
  }

  /** What transactions have to know of tokens. */
  @backgroundMethod()
  async updateLocalTokens(params: OfNetwork & { tokens: TokenInfo[] }): Promise<void> {
    await this.backgroundApi.simpleDb.localTokens.updateTokens(params)
  }

  updateAccountLocalTokens = this.forScreens(updateAccountLocalTokens)
  getAccountLocalTokens = this.forScreens(getAccountLocalTokens)

  @backgroundMethod()
  getRiskChoices({ networkId }: OfNetwork): Promise<RiskChoices> {
    return this.readRiskChoices({ networkId })
  }

  /** The user's own judgement, against that of the server. */
  @backgroundMethod()
  async setTokenBlocked({
    networkId,
    tokenAddress,
    isBlocked,
  }: TokenQuery & { isBlocked: boolean }): Promise<void> {
    const tokenKey = normalizeTokenContractAddress({ networkId, contractAddress: tokenAddress })
    await this.backgroundApi.simpleDb.riskTokenManagement.setTokenBlocked({ networkId, tokenKey, isBlocked })
    this.readRiskChoices.clear()
  }
}
