/*
 * Answers one typed text with own accounts, market tokens, coins, account assets and sites,
 * grouped by search type. universalSearchWithGaps is the core: it refuses phrases, runs the
 * requested searches side by side and notes in one set the types that got no answer;
 * universalSearch passes on the groups alone. For an address, findNetworksOfAddress first settles
 * the networks, own accounts are then looked up on each, and findExternalAddresses steps in when
 * none has it. Ids and token caches arrive with each call.
 */
import { SEARCH_ITEM_ID } from '@shared/constants/search'
import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import { SecretNotSent } from '@shared/errors'
import { looksLikePrivateKey } from '@shared/helpers/looksLikePrivateKey'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DappItem } from '@shared/types/dappItem'
import type { MarketCoin } from '@shared/types/marketCoin'
import type { MarketTokenDetail } from '@shared/types/marketToken'
import type {
  UniversalSearchAnswer,
  UniversalSearchItem,
  UniversalSearchResult,
} from '@shared/types/universalSearch'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { findExternalAddresses } from './findExternalAddresses'
import { findNetworksOfAddress } from './findNetworksOfAddress'
import { findInternalWalletAccounts, searchAccountsByName } from './findOwnAccounts'
import { searchAccountAssets } from './searchAccountAssets'
import type { TokenCaches } from './searchAccountAssets'

const { AccountAssets, Address, Dapp, MarketToken, V2MarketToken } = EUniversalSearchType

type AddressSearch = { input: string; networkId?: string }
/**
 * With isServerSilent set, items may be incomplete, and universalSearchWithGaps then reports the
 * address type as unanswered.
 */
type Addresses = { items: UniversalSearchItem<typeof Address>[]; isServerSilent?: boolean }
type Search = AddressSearch &
  TokenCaches & {
    accountId?: string
    indexedAccountId?: string
    searchTypes: EUniversalSearchType[]
  }

const looksLikePhrase = async (text: string, options?: { leastWords: number }) =>
  (await import('@shared/helpers/looksLikePhrase')).looksLikePhrase(text, options)

/** A phrase is typed word by word. */
const mayBecomePhrase = (text: string) => looksLikePhrase(text, { leastWords: 5 })

/**
 * What is still searched when the text may be a private key. A type may stand here only if its
 * search keeps such a text from the server, as findNetworksOfAddress does for addresses.
 */
const searchedHere: EUniversalSearchType[] = [Address, AccountAssets]

/** EVM networks have the same addresses: one stands for all, the user's own if it is one. */
const listNetworksToTry = ({ ids, networkId = '' }: { ids: string[]; networkId?: string }): string[] => {
  const isEvm = (id: string) => networkHelpers.isEvmNetwork({ networkId: id })
  const current = isEvm(networkId) ? [networkId] : []
  const [evm] = [...current, ...ids.filter(isEvm)]
  // With ids eth, btc and polygon and the user on polygon, evm is polygon: eth is dropped, btc and
  // polygon stay. Off EVM, the first EVM id of the list stands for the rest. Lightning networks
  // are left out.
  const listed = ids.filter(
    (id) => id === evm || !(isEvm(id) || networkHelpers.isLightningNetworkByNetworkId(id)),
  )
  // A set keeps the order of insertion, so the user's EVM network comes first, and once, though it
  // is in both lists: polygon, btc.
  return [...new Set([...current, ...listed])]
}

/** One text finds accounts, tokens and sites. */
export class ServiceUniversalSearch extends ServiceBase {
  /**
   * These functions need backgroundApi, yet the calls in this class leave it out: the wrapper
   * supplies it.
   */
  findInternalWalletAccounts = this.forScreens(findInternalWalletAccounts)
  findExternalAddresses = this.forScreens(findExternalAddresses)
  searchAccountsByName = this.forScreens(searchAccountsByName)
  universalSearchOfAccountAssets = this.forServices(searchAccountAssets)

  /** For the empty search. */
  @backgroundMethod()
  async universalSearchRecommend({
    searchTypes,
  }: {
    searchTypes: EUniversalSearchType[]
  }): Promise<UniversalSearchResult | []> {
    // No types give an empty array, types without a recommendation an empty object: a caller has
    // to cope with both.
    if (searchTypes.length === 0) return []
    if (!searchTypes.includes(MarketToken)) return {}
    const coins = await this.backgroundApi.serviceMarket.fetchSearchTrending()
    return { [MarketToken]: { items: coins.map((payload) => ({ type: MarketToken, payload })) } }
  }

  @backgroundMethod()
  async universalSearch(search: Search): Promise<UniversalSearchResult> {
    // Drops the list of unanswered types, so here a failed search looks like one that found
    // nothing.
    return (await this.universalSearchWithGaps(search)).found
  }

  /**
   * What one search can't find out costs the others nothing. A recovery phrase is refused before anything is asked,
   * and what may be a private key is searched for on this device only.
   */
  @backgroundMethod()
  async universalSearchWithGaps({
    input,
    networkId,
    accountId,
    indexedAccountId,
    searchTypes,
    ...caches
  }: Search): Promise<UniversalSearchAnswer> {
    // Thrown outside find, so it rejects the whole call instead of counting as one more silent
    // type.
    if (await looksLikePhrase(input)) throw new SecretNotSent()
    const isPrivate = looksLikePrivateKey(input)
    const silent = new Set<EUniversalSearchType>()
    const find = async <Item>(type: EUniversalSearchType, search: () => Promise<Item[]>): Promise<Item[]> => {
      // A type skipped here isn't added to silent: it was never asked, so it isn't reported as
      // unanswered either.
      if (!searchTypes.includes(type) || (isPrivate && !searchedHere.includes(type))) return []
      try {
        // The await has to stay: without it a rejected search would leave the try block before the
        // catch could see it.
        return await search()
      } catch {
        silent.add(type)
        return []
      }
    }
    const findAddresses = async () => {
      const { items, isServerSilent } = await this.universalSearchOfAddress({ input, networkId })
      // Items and a silent server can come together, as when an own account was found offline. The
      // type is then both in found and in unanswered.
      if (isServerSilent) silent.add(Address)
      return items
    }
    const findAssets = async () => {
      // The indexed account's id is only required, not passed on: without it an account gets no
      // assets, even if tokens are cached.
      if (!accountId || !networkId || !indexedAccountId) return []
      const query = { ...caches, input, accountId, networkId }
      const { tokens, tokenMap } = await this.universalSearchOfAccountAssets(query)
      return tokens.map((token) => ({ token, tokenFiat: tokenMap[token.$key ?? ''] }))
    }
    // Each find turns its own failure into an empty list, so one failing search can't reject the
    // others here.
    const [addresses, tokens, coins, assets, dapps] = await Promise.all([
      find(Address, findAddresses),
      find(V2MarketToken, () => this.universalSearchOfV2MarketToken(input)),
      find(MarketToken, () => this.universalSearchOfMarketToken(input)),
      find(AccountAssets, findAssets),
      find(Dapp, async () => (await this.universalSearchOfDapp({ input })).items),
    ])
    // Spreading false adds nothing, so a type without results has no key at all rather than an
    // empty group.
    const found: UniversalSearchResult = {
      ...(addresses.length > 0 && { [Address]: { items: addresses } }),
      ...(tokens.length > 0 && {
        [V2MarketToken]: { items: tokens.map((payload) => ({ type: V2MarketToken, payload })) },
      }),
      ...(coins.length > 0 && {
        [MarketToken]: { items: coins.map((payload) => ({ type: MarketToken, payload })) },
      }),
      ...(assets.length > 0 && {
        [AccountAssets]: { items: assets.map((payload) => ({ type: AccountAssets, payload })) },
      }),
      ...(dapps.length > 0 && { [Dapp]: { items: dapps } }),
    }
    return { found, unanswered: searchTypes.filter((type) => silent.has(type)) }
  }

  /** Own accounts by their address or name. Without one that has the address, whoever has it. */
  @backgroundMethod()
  async universalSearchOfAddress({ input, networkId }: AddressSearch): Promise<Addresses> {
    const text = input.trim()
    // Neither is caught here: if one of them rejects, find counts the whole address search as
    // unanswered.
    const [byName, batchValidateResult] = await Promise.all([
      this.searchAccountsByName({ searchTerm: text, networkId }),
      this.findNetworksOfAddress({ input, networkId }),
    ])
    const { isServerSilent } = batchValidateResult
    // The text is no address on any known network, so names are all there is. The flag goes along,
    // since a silent server may be the reason.
    if (!batchValidateResult.isValid) return { ...byName, isServerSilent }
    const own = await Promise.all(
      batchValidateResult.networkIds.map(async (id) => {
        const query = { networkId: id, address: text }
        // Checked again on the device for displayAddress, the form in which own accounts are
        // looked up. A network that fails this check adds nothing, even if the server named it.
        const { isValid, displayAddress } =
          await this.backgroundApi.serviceValidator.localValidateAddress(query)
        return isValid ? this.findInternalWalletAccounts({ networkId: id, address: displayAddress }) : []
      }),
    )
    const items = own.flat()
    // One own account with the address is enough to skip the external lookup, so the user's
    // account isn't listed a second time as a stranger's.
    const found =
      items.length > 0
        ? items
        : (await this.findExternalAddresses({ input, networkId, batchValidateResult })).items
    return { items: [...found, ...byName.items], isServerSilent }
  }

  /** An address to look at, whoever has it. */
  @backgroundMethod()
  async searchUrlAccount({ input, networkId }: AddressSearch): Promise<Addresses> {
    const batchValidateResult = await this.findNetworksOfAddress({ input, networkId })
    return this.findExternalAddresses({ input, networkId, batchValidateResult })
  }

  @backgroundMethod()
  async universalSearchOfV2MarketToken(input: string): Promise<MarketTokenDetail[]> {
    // universalSearchWithGaps stops a whole phrase, but one still being typed gets past it. This
    // check stands in each method that sends the text to the market, so it also covers direct
    // calls.
    if (await mayBecomePhrase(input)) return []
    return this.backgroundApi.callServer('searchMarketTokens', { keywords: input.trim() })
  }

  @backgroundMethod()
  async universalSearchOfMarketToken(input: string): Promise<MarketCoin[]> {
    if (await mayBecomePhrase(input)) return []
    return this.backgroundApi.callServer('searchMarketCoins', { keywords: input.trim() })
  }

  /** Those at the typed address first, and the way to the web's search engine last. */
  @backgroundMethod()
  async universalSearchOfDapp({
    input,
  }: {
    input: string
  }): Promise<{ items: UniversalSearchItem<typeof Dapp>[] }> {
    const found = await this.backgroundApi.serviceDiscovery.searchDApp(input)
    // Two passes keep the order within each group: found a, b, c with b exact becomes b, a, c. A
    // missing isExactUrl counts as not exact.
    const dapps: DappItem[] = [
      ...found.filter(({ isExactUrl }) => isExactUrl),
      ...found.filter(({ isExactUrl }) => !isExactUrl),
    ]
    if (input.trim()) {
      const search = appLocale.intl.formatMessage({ id: ETranslations.explore_search_placeholder })
      const name = `${search} "${input}"`
      // Not a found site: its fixed dappId tells it apart from those. A blank text gets no such
      // entry.
      dapps.push({
        dappId: SEARCH_ITEM_ID,
        name,
        url: '',
        logo: '',
        description: '',
        networkIds: [],
        tags: [],
      })
    }
    return { items: dapps.map((payload) => ({ type: Dapp, payload })) }
  }

  /**
   * The call at the end reaches the imported function of the same name, not this method. Both
   * address searches come through here, so they try the same networks.
   */
  private async findNetworksOfAddress({ input, networkId }: AddressSearch) {
    const { backgroundApi } = this
    const { networks } = await backgroundApi.serviceNetwork.getAllNetworks({ excludeAllNetworkItem: true })
    const networkIds = listNetworksToTry({ ids: networks.map(({ id }) => id), networkId })
    return findNetworksOfAddress({ backgroundApi, address: input.trim(), networkIds })
  }
}
