import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import { normalizeTokenContractAddress } from '@shared/tokens/tokenKeys'
import type { AccountToken, AccountTokenMap } from '@shared/types/serverToken'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { createRemovedKeys } from '../createRemovedKeys'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbRowsEntity } from '../SimpleDbRowsEntity'

type Account = Parameters<typeof buildAccountLocalAssetsKey>[0]

/** What the home screen showed of an account last. */
export type AccountTokenLists = {
  tokenList: AccountToken[]
  smallBalanceTokenList: AccountToken[]
  riskyTokenList: AccountToken[]
  tokenListMap: AccountTokenMap
  /** What the listed tokens are worth together. */
  tokenListValue: string
  /** The code of that of the values. Earlier versions didn't store it. */
  currency?: string
}

/** Each field of the lists, by account key. */
type AccountTokenListsCache = {
  [Field in keyof AccountTokenLists]-?: Record<string, AccountTokenLists[Field]>
}

/** By address: what transactions have to know of a token. */
type NetworkTokens = Record<string, TokenInfo>

export type LocalTokens = {
  /** By network id. */
  tokens?: Record<string, NetworkTokens>
  /** By account key. */
  accounts?: Record<string, AccountTokenLists>
}

/** A network's row has its tokens and lies under its id, an account's has its lists and lies under the account key. */
type LocalTokensRow = { tokens?: NetworkTokens; lists?: AccountTokenLists }

export const emptyLists: AccountTokenLists = {
  tokenList: [],
  smallBalanceTokenList: [],
  riskyTokenList: [],
  tokenListMap: {},
  tokenListValue: '0',
}

const addressKey = (networkId: string, contractAddress: string) =>
  normalizeTokenContractAddress({ networkId, contractAddress })

export class SimpleDbEntityLocalTokens extends SimpleDbRowsEntity<LocalTokensRow> {
  readonly entityName = simpleDbEntityNames.localTokens
  private readonly removedKeys = createRemovedKeys()

  protected override splitStoredValue({ tokens = {}, accounts = {} }: LocalTokens) {
    const rows: Record<string, LocalTokensRow> = {}
    for (const [networkId, ofNetwork] of Object.entries(tokens)) rows[networkId] = { tokens: ofNetwork }
    for (const [key, lists] of Object.entries(accounts)) rows[key] = { lists }
    return rows
  }

  async getNetworkTokens({ networkId }: { networkId: string }): Promise<NetworkTokens> {
    return (await this.getRow(networkId))?.tokens ?? {}
  }

  /** Unknown ones are left out. */
  async getTokens({
    networkId,
    tokenIdOnNetworkList,
  }: {
    networkId: string
    tokenIdOnNetworkList: string[]
  }): Promise<TokenInfo[]> {
    const tokens = await this.getNetworkTokens({ networkId })
    return tokenIdOnNetworkList.flatMap((address) => tokens[addressKey(networkId, address)] ?? [])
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
    await this.changeRow(networkId, (row) => ({ tokens: { ...row?.tokens, ...added } }))
  }

  async getAccountTokenList({
    simpleDbLocalTokensRawData,
    ...account
  }: Account & {
    /** What was read before. */
    simpleDbLocalTokensRawData?: LocalTokens
  }): Promise<AccountTokenLists> {
    const key = buildAccountLocalAssetsKey(account)
    const lists = simpleDbLocalTokensRawData
      ? simpleDbLocalTokensRawData.accounts?.[key]
      : (await this.getRow(key))?.lists
    return lists ?? emptyLists
  }

  async updateAccountTokenList({
    networkId,
    accountAddress,
    xpub,
    ...lists
  }: Account & AccountTokenLists): Promise<void> {
    await this.changeRow(buildAccountLocalAssetsKey({ networkId, accountAddress, xpub }), () => ({ lists }))
  }

  /** One write for all accounts. */
  async updateAccountTokenListByCache(cache: AccountTokenListsCache): Promise<void> {
    const keys = Object.keys(cache.tokenList).filter((key) => !this.removedKeys.has(key))
    await this.changeRows(keys, (_, key) => ({
      lists: {
        tokenList: cache.tokenList[key] ?? [],
        smallBalanceTokenList: cache.smallBalanceTokenList[key] ?? [],
        riskyTokenList: cache.riskyTokenList[key] ?? [],
        tokenListMap: cache.tokenListMap[key] ?? {},
        tokenListValue: cache.tokenListValue[key] ?? '0',
        currency: cache.currency[key],
      },
    }))
  }

  async removeAccounts(accounts: Account[]): Promise<void> {
    const keys = accounts.map(buildAccountLocalAssetsKey)
    this.removedKeys.add(keys)
    await this.removeRows(keys)
  }

  /** All there is, of every account: no page should wait for it. */
  async getRawData(): Promise<LocalTokens | undefined> {
    const rows = [...(await this.getAllRows())]
    if (rows.length === 0) return undefined
    return {
      tokens: Object.fromEntries(rows.flatMap(([key, { tokens }]) => (tokens ? [[key, tokens]] : []))),
      accounts: Object.fromEntries(rows.flatMap(([key, { lists }]) => (lists ? [[key, lists]] : []))),
    }
  }
}
