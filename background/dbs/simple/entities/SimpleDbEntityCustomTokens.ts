/*
 * Keeps each token's record in tokens, while hiddenMap and customMap say for each account key
 * which token keys are hidden or added. Both ways of filing a token go through fileTokens, and
 * both lists are read through getTokensOfAccount, which finds the account's xpub or address before
 * getTokensByStatus looks anything up. Accounts are thus known by xpub or address in storage and
 * by id towards callers. Readers accept a value read earlier, and convertFromV1LegacyData returns
 * one in the same shape without storing it.
 */
import { ECustomTokenStatus } from '@shared/enums/tokenList'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { normalizeTokenContractAddress } from '@shared/tokens/tokenKeys'
import { buildAccountKey, buildTokenKey, readOwner, setTokenToRawData } from '../customTokenRecords'
import type { CustomToken, CustomTokens, OwnedCustomToken } from '../customTokenRecords'
import { simpleDbEntityNames } from '../entityNames'
import { entityStores } from '../entityStores'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type Query = {
  accountId: string
  networkId: string
  accountXpubOrAddress?: string | null
  /** What was read before, to save one read an account. */
  customTokensRawData?: CustomTokens
}

/** The value of the first version, which knew accounts by their ids. */
type LegacyCustomTokens = Record<'hiddenTokens' | 'customTokens', Record<string, CustomToken> | undefined>

/**
 * Fills in missing parts and copies the three outer records, so keys can be added or deleted there
 * without touching the value that was read. The records inside them are still shared with it.
 */
const copyTokens = (current?: Partial<CustomTokens>): CustomTokens => ({
  tokens: { ...current?.tokens },
  hiddenMap: { ...current?.hiddenMap },
  customMap: { ...current?.customMap },
})

/** The tokens that the user has added to an account's list or hidden from it. */
export class SimpleDbEntityCustomTokens extends SimpleDbEntityBase<CustomTokens> {
  readonly entityName = simpleDbEntityNames.customTokens
  private readonly getAccountXpubOrAddress

  constructor(stores = entityStores) {
    super(stores)
    // Needed wherever only an account id is known: for queries without an address and for the old
    // format.
    this.getAccountXpubOrAddress = stores.getAccountXpubOrAddress
  }

  /** Added or hidden, of all accounts. */
  async getAllTokens(): Promise<OwnedCustomToken[]> {
    const { tokens, hiddenMap, customMap } = copyTokens(await this.getRawData())
    return [hiddenMap, customMap]
      .flatMap(Object.entries<Record<string, string>>)
      .flatMap(([accountKey, symbols]) =>
        Object.keys(symbols).flatMap((tokenKey) => {
          const token = tokens[tokenKey]
          // A token key without a record is skipped. The owner is read back from the account key,
          // because the maps are what ties a token to its account.
          return token ? [{ ...token, accountXpubOrAddress: readOwner(accountKey) }] : []
        }),
      )
  }

  /** Of the tokens that any account of this phone has added on the network. */
  async getAddedContracts({
    networkId,
    customTokensRawData,
  }: Pick<Query, 'networkId' | 'customTokensRawData'>): Promise<string[]> {
    // Only customMap is consulted, so a token that is merely hidden doesn't count.
    const { tokens, customMap } = copyTokens(customTokensRawData ?? (await this.getRawData()))
    const added = Object.values(customMap)
      .flatMap(Object.keys)
      .flatMap((tokenKey) => tokens[tokenKey] ?? [])
      .filter((token) => token.networkId === networkId)
      .map(({ address }) => normalizeTokenContractAddress({ networkId, contractAddress: address }))
    // Several accounts may have added one contract. Addresses are normalized before this step, so
    // on evm--1 spellings such as 0xAb and 0xaB come out as a single 0xab.
    return [...new Set(added)]
  }

  async addCustomTokensBatch({ tokens }: { tokens: OwnedCustomToken[] }): Promise<void> {
    await this.fileTokens({ tokens, tokenStatus: ECustomTokenStatus.Custom })
  }

  async hideToken({ token }: { token: OwnedCustomToken }): Promise<void> {
    await this.fileTokens({ tokens: [token], tokenStatus: ECustomTokenStatus.Hidden })
  }

  async getHiddenTokens(query: Query): Promise<CustomToken[]> {
    return this.getTokensOfAccount({ ...query, tokenStatusMap: 'hiddenMap' })
  }

  async getCustomTokens(query: Query): Promise<CustomToken[]> {
    return this.getTokensOfAccount({ ...query, tokenStatusMap: 'customMap' })
  }

  async getTokensByStatus({
    customTokensRawData,
    accountXpubOrAddress,
    networkId,
    tokenStatusMap,
  }: Omit<Query, 'accountId'> & { tokenStatusMap: 'hiddenMap' | 'customMap' }): Promise<CustomToken[]> {
    const accountKey = buildAccountKey({ networkId, accountXpubOrAddress })
    // Without an account key there is nothing to look under, and the store isn't read.
    if (!accountKey) return []
    const rawData = customTokensRawData ?? (await this.getRawData())
    return Object.keys(rawData?.[tokenStatusMap]?.[accountKey] ?? {}).flatMap((tokenKey) => {
      const token = rawData?.tokens[tokenKey]
      // The key is built again from the record and this owner and must equal the key it is filed
      // under. A missing record or one that doesn't fit is left out.
      return token && buildTokenKey({ ...token, accountXpubOrAddress }) === tokenKey ? [token] : []
    })
  }

  async removeAccounts(accounts: { networkId: string; accountAddress: string }[]): Promise<void> {
    // Keys are compared in lower case on both sides, so the spelling of an address doesn't matter.
    // An account that yields no key adds undefined, which no stored key equals.
    const removed = new Set(
      accounts.map(({ networkId, accountAddress }) =>
        buildAccountKey({ networkId, accountXpubOrAddress: accountAddress })?.toLowerCase(),
      ),
    )
    await this.setRawData((current) => {
      if (!current) return undefined
      const { tokens, hiddenMap, customMap } = copyTokens(current)
      for (const map of [hiddenMap, customMap]) {
        for (const [accountKey, symbols] of Object.entries(map)) {
          if (!removed.has(accountKey.toLowerCase())) continue
          // The account's entry in the map is what lists its token keys, so the records go along
          // with it. Otherwise they would stay in tokens with nothing pointing to them from here.
          for (const tokenKey of Object.keys(symbols)) delete tokens[tokenKey]
          delete map[accountKey]
        }
      }
      return { tokens, hiddenMap, customMap }
    })
  }

  /** A token that was both hidden and added counts as added. */
  async convertFromV1LegacyData(legacy: LegacyCustomTokens): Promise<CustomTokens> {
    const rawData = copyTokens()
    // The order matters: hidden tokens are filed first and added ones second, so for a token in
    // both lists the added status is written last.
    for (const [list, tokenStatus] of [
      [legacy.hiddenTokens, ECustomTokenStatus.Hidden],
      [legacy.customTokens, ECustomTokenStatus.Custom],
    ] as const) {
      // Addresses are looked up side by side, but nothing is filed until the whole list has its
      // owners, which keeps the order of filing fixed.
      const owned = await Promise.all(
        Object.values(list ?? {}).map(async (token) => {
          const { networkId = '', accountId = '' } = token
          return {
            ...token,
            accountXpubOrAddress: await this.getAccountXpubOrAddress({ networkId, accountId }),
          }
        }),
      )
      for (const token of owned) setTokenToRawData({ rawData, token: { ...token, tokenStatus } })
    }
    return rawData
  }

  /** Tokens of no account or network are left out. */
  private async fileTokens({
    tokens,
    tokenStatus,
  }: {
    tokens: OwnedCustomToken[]
    tokenStatus: ECustomTokenStatus
  }): Promise<void> {
    await this.setRawData((current) => {
      const rawData = copyTokens(current)
      for (const token of tokens) {
        // The check is made for each token, so one without an owner or network doesn't stop the
        // rest of the batch.
        if (buildAccountKey(token)) setTokenToRawData({ rawData, token: { ...token, tokenStatus } })
      }
      return rawData
    })
  }

  private async getTokensOfAccount({
    accountId,
    ...query
  }: Query & { tokenStatusMap: 'hiddenMap' | 'customMap' }): Promise<CustomToken[]> {
    const { networkId } = query
    // Tokens are filed under single networks, so the view of all networks gets an empty list
    // before any address is looked up.
    if (networkHelpers.isAllNetwork({ networkId })) return []
    // A caller that knows the address saves the lookup; null and undefined both lead to it. If no
    // account key can be built from the result, the list is empty.
    const accountXpubOrAddress =
      query.accountXpubOrAddress ?? (await this.getAccountXpubOrAddress({ networkId, accountId }))
    const tokens = await this.getTokensByStatus({ ...query, accountXpubOrAddress })
    // The id that was asked for is put on copies, so the stored records stay as they are.
    return tokens.map((token) => ({ ...token, accountId }))
  }
}
