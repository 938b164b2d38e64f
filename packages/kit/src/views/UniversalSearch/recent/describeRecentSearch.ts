/*
 * Turns a result that was opened into an entry for the recent searches: an id, the text to search
 * for and a few extras that depend on the kind. `describe` chooses by kind and leaves addresses to
 * `describeAddress`; the exported function then adds the kind and the time. Undefined from either
 * helper means that nothing is to be kept, and it is passed on as it is.
 */
import { EUniversalSearchType } from '@shared/enums/universalSearchType'
import type { FoundAddress, RecentSearchItem, UniversalSearchItem } from '@shared/types/universalSearch'
import { isTypedText } from '@kit/utils/browser/searchItems'

type Description = Pick<RecentSearchItem, 'id' | 'text' | 'extra'>

/**
 * The name comes first: an account found by its name is kept under that name, even where
 * `addressInfo` is missing. Its id includes the account's id, so two accounts with the same name
 * stay apart.
 */
function describeAddress(found: FoundAddress): Description | undefined {
  const { addressInfo, network, accountInfo, isSearchedByAccountName } = found
  const networkId = network?.id ?? ''
  if (isSearchedByAccountName && accountInfo?.accountName) {
    const { accountId, accountName, formattedName } = accountInfo
    return {
      id: `${encodeURIComponent(accountName)}-${accountId}-${networkId}-accountName`,
      text: accountName,
      extra: {
        accountId,
        accountName: formattedName,
        networkId,
        isAccountName: true,
        originalSearchInput: accountName,
      },
    }
  }
  // An entry by address needs both the address and the network, as both are part of its id.
  if (!addressInfo || !networkId) return undefined
  const { displayAddress } = addressInfo
  // The id leaves out whether the account is an own one, so the same address on the same network
  // gets the same id either way.
  return {
    id: `${displayAddress}-${networkId}-account`,
    text: displayAddress,
    extra: { displayAddress, networkId, isAccount: accountInfo !== undefined },
  }
}

function describe(item: UniversalSearchItem): Description | undefined {
  switch (item.type) {
    case EUniversalSearchType.Address:
      return describeAddress(item.payload)
    // A contract address can occur on several networks and a symbol on many tokens, so the id
    // joins network and address, while the symbol is only the text.
    case EUniversalSearchType.V2MarketToken: {
      const { networkId, address, symbol } = item.payload
      return { id: `${networkId}-${address}`, text: symbol, extra: { networkId, address } }
    }
    case EUniversalSearchType.MarketToken: {
      const { coingeckoId, symbol } = item.payload
      return { id: coingeckoId, text: symbol, extra: { coingeckoId } }
    }
    case EUniversalSearchType.AccountAssets: {
      const { $key, networkId, symbol } = item.payload.token
      return { id: $key, text: symbol, extra: { networkId } }
    }
    case EUniversalSearchType.Dapp: {
      const { dappId, name, url } = item.payload
      // What was typed may be a secret by mistake.
      return isTypedText(item.payload) ? undefined : { id: dappId, text: name, extra: { url } }
    }
  }
}

/** What is kept of a result that was opened: enough to search for it again. */
export function describeRecentSearch(item: UniversalSearchItem): RecentSearchItem | undefined {
  // The kind is stored with the entry because `RecentSearched` filters by it.
  const described = describe(item)
  return described && { ...described, type: item.type, timestamp: Date.now() }
}
