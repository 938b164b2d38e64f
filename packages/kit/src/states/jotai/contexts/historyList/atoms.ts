import { createJotaiContext } from '../../createJotaiContext'

const { Provider, withProvider, useContextData, contextAtom, contextAtomMethod } = createJotaiContext()
export {
  Provider as ProviderJotaiContextHistoryList,
  withProvider as withHistoryListProvider,
  useContextData as useHistoryListContextData,
  contextAtomMethod,
}

/** What the server knows of an address. The label is shown in its place. */
export type AddressBadge = { label?: string; tip?: string; type?: string; icon?: string }

/** By `buildAddressMapInfoKey`. */
export type AddressBadges = Readonly<Record<string, AddressBadge>>

export const { atom: searchKeyAtom, use: useSearchKeyAtom } = contextAtom('')
export const { atom: addressesInfoAtom, use: useAddressesInfoAtom } = contextAtom<AddressBadges>({})
/** The server holds more than the list shows. */
export const { atom: hasMoreOnChainHistoryAtom, use: useHasMoreOnChainHistoryAtom } = contextAtom(false)
