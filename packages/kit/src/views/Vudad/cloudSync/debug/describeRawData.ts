/*
 * Turns the raw data of a sync item into one line of text. Its dataType picks a describer, which
 * returns the telling fields in a fixed order, and these are joined into the line. A type without
 * a describer comes out as JSON.
 */
import { readFields } from '@shared/helpers/readFields'
import { safeParseURL } from '@shared/links/safeParseURL'

/** A number is written with two decimals, so that places in a list stand out. */
export const shortSortIndex = (sortIndex: unknown): unknown =>
  typeof sortIndex === 'number' ? sortIndex.toFixed(2) : sortIndex

type Payload = Record<string, unknown>

const describers: Partial<Record<string, (payload: Payload) => unknown[]>> = {
  Wallet: ({ walletType, name, avatar }) => [walletType, name, readFields(avatar).img],
  IndexedAccount: ({ walletHash, name, index }) => [walletHash, name, index],
  Account: ({ name, accountId }) => [name, accountId],
  // A url that yields no hostname is shown as it stands.
  BrowserBookmark: ({ url, sortIndex }) => [
    safeParseURL(String(url))?.hostname || url,
    shortSortIndex(sortIndex),
  ],
  AddressBook: ({ networkId, address }) => [networkId, address],
  MarketWatchList: ({ chainId, contractAddress, isNative, sortIndex }) => [
    chainId,
    contractAddress,
    isNative && 'native',
    shortSortIndex(sortIndex),
  ],
  CustomNetwork: ({ chainId, name }) => [chainId, name],
  // Made a string here, because a plain false would be blanked when the parts are joined.
  CustomRpc: ({ rpc, enabled }) => [rpc, String(enabled)],
}

/** What tells items of one type apart, in a line. */
export function describeRawData(rawDataJson: { dataType?: unknown; payload?: unknown }): string {
  const describe = describers[String(rawDataJson.dataType)]
  if (!describe) return JSON.stringify(rawDataJson)
  // Undefined and false become empty but keep their place, so a part's position still tells which
  // field it is.
  return describe(readFields(rawDataJson.payload))
    .map((part) => (part === undefined || part === false ? '' : String(part)))
    .join('>>')
}
