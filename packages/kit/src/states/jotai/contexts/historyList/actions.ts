/*
 * Setters for the history list's search key, its address badges and its flag for further on-chain
 * history. Badges get their keys rebuilt before they are stored, so a lookup by
 * `buildAddressMapInfoKey` finds them.
 */
import { buildAddressMapInfoKey } from '@chains/display'
import { ContextJotaiActionsBase } from '../../ContextJotaiActionsBase'
import { createActionsHook } from '../../createActionsHook'
import { createAtomUpdaters } from '../../createAtomUpdaters'
import {
  addressesInfoAtom,
  contextAtomMethod,
  hasMoreOnChainHistoryAtom,
  searchKeyAtom,
  useHistoryListContextData,
  type AddressBadges,
} from './atoms'

const { replacing } = createAtomUpdaters(contextAtomMethod)

/** The server may write addresses in another letter case than transactions do. */
const withOwnKeys = (badges: AddressBadges): AddressBadges =>
  Object.fromEntries(
    Object.entries(badges).map(([key, badge]) => {
      // Only the first part is the network. From `evm--1_ab_c` the address is joined again as
      // `ab_c`, so an underscore inside it survives.
      const [networkId = '', ...address] = key.split('_')
      return [buildAddressMapInfoKey({ networkId, address: address.join('_') }), badge]
    }),
  )

class ContextJotaiActionsHistoryList extends ContextJotaiActionsBase {
  updateSearchKey = replacing(searchKeyAtom)
  updateHasMoreOnChainHistory = replacing(hasMoreOnChainHistoryAtom)
  /** With `merge` the others stay as they are. */
  updateAddressesInfo = contextAtomMethod(
    (_get, set, { data, merge = false }: { data: AddressBadges; merge?: boolean }) => {
      const badges = withOwnKeys(data)
      // Under the same key the new badge wins. Without `merge` an empty `data` clears the map.
      set(addressesInfoAtom(), (current) => (merge ? { ...current, ...badges } : badges))
    },
  )
}

export const useHistoryListActions = createActionsHook({
  actions: new ContextJotaiActionsHistoryList(),
  useContextData: useHistoryListContextData,
})
