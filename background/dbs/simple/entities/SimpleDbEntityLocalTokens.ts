import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import { normalizeTokenContractAddress } from '@shared/tokens/tokenKeys'
import type { AccountToken, AccountTokenMap } from '@shared/types/serverToken'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type Account = Parameters<typeof buildAccountLocalAssetsKey>[0]

/** What the home screen showed of an account last. */
export type AccountTokenLists = {
  tokenList: AccountToken[]
  smallBalanceTokenList: AccountToken[]
  riskyTokenList: AccountToken[]
  tokenListMap: AccountTokenMap
  /** What the listed tokens are worth together. */
  tokenListValue: string
}

/** Each field of the lists, by account key. */
type AccountTokenListsCache = {
  [Field in keyof AccountTokenLists]: Record<string, AccountTokenLists[Field]>
}

export type LocalTokens = {
  /** By network id and address: what transactions have to know of a token. */
  tokens?: Record<string, Record<string, TokenInfo>>
  /** By account key. */
  accounts?: Record<string, AccountTokenLists>
}

const emptyLists: AccountTokenLists = {
  tokenList: [],
  smallBalanceTokenList: [],
  riskyTokenList: [],
  tokenListMap: {},
  tokenListValue: '0',
}

const addressKey = (networkId: string, contractAddress: string) =>
  normalizeTokenContractAddress({ networkId, contractAddress })

export class SimpleDbEntityLocalTokens extends SimpleDbEntityBase<LocalTokens> {
  readonly entityName = simpleDbEntityNames.localTokens

  /** Unknown ones are left out. */
  async getTokens({
    networkId,
    tokenIdOnNetworkList,
  }: {
    networkId: string
    tokenIdOnNetworkList: string[]
  }): Promise<TokenInfo[]> {
    const tokens = (await this.getRawData())?.tokens?.[networkId]
    return tokenIdOnNetworkList.flatMap((address) => tokens?.[addressKey(networkId, address)] ?? [])
  }

  async getToken({
    networkId,
    tokenIdOnNetwork,
  }: {
    networkId: string
    tokenIdOnNetwork: string
  }): Promise<TokenInfo | undefined> {
    return (await this.getTokens({ networkId, tokenIdOnNetworkList: [tokenIdOnNetwork] }))[0]
  }

  async updateTokens({ networkId, tokens }: { networkId: string; tokens: TokenInfo[] }): Promise<void> {
    const added = Object.fromEntries(tokens.map((token) => [addressKey(networkId, token.address), token]))
    await this.setRawData((current) => ({
      ...current,
      tokens: { ...current?.tokens, [networkId]: { ...current?.tokens?.[networkId], ...added } },
    }))
  }

  async getAccountTokenList({
    simpleDbLocalTokensRawData,
    ...account
  }: Account & {
    /** What was read before, to save one read an account. */
    simpleDbLocalTokensRawData?: LocalTokens
  }): Promise<AccountTokenLists> {
    const rawData = simpleDbLocalTokensRawData ?? (await this.getRawData())
    return rawData?.accounts?.[buildAccountLocalAssetsKey(account)] ?? emptyLists
  }

  async updateAccountTokenList({
    networkId,
    accountAddress,
    xpub,
    ...lists
  }: Account & AccountTokenLists): Promise<void> {
    const key = buildAccountLocalAssetsKey({ networkId, accountAddress, xpub })
    await this.setRawData((current) => ({ ...current, accounts: { ...current?.accounts, [key]: lists } }))
  }

  /** One write for all accounts. */
  async updateAccountTokenListByCache(cache: AccountTokenListsCache): Promise<void> {
    const accounts = Object.fromEntries(
      Object.keys(cache.tokenList).map((key) => [
        key,
        {
          tokenList: cache.tokenList[key] ?? [],
          smallBalanceTokenList: cache.smallBalanceTokenList[key] ?? [],
          riskyTokenList: cache.riskyTokenList[key] ?? [],
          tokenListMap: cache.tokenListMap[key] ?? {},
          tokenListValue: cache.tokenListValue[key] ?? '0',
        },
      ]),
    )
    await this.setRawData((current) => ({ ...current, accounts: { ...current?.accounts, ...accounts } }))
  }
}
