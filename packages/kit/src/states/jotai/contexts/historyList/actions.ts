import { ContextJotaiActionsBase } from '../../ContextJotaiActionsBase'
import { createActionsHook } from '../../createActionsHook'
import { createAtomUpdaters } from '../../createAtomUpdaters'
import {
  addressesInfoAtom,
  addressesInfoDataReadyAtom,
  contextAtomMethod,
  hasMoreOnChainHistoryAtom,
  searchKeyAtom,
  useHistoryListContextData,
  type AddressBadges,
} from './atoms'

const { replacing } = createAtomUpdaters(contextAtomMethod)

class ContextJotaiActionsHistoryList extends ContextJotaiActionsBase {
  updateSearchKey = replacing(searchKeyAtom)
  updateHasMoreOnChainHistory = replacing(hasMoreOnChainHistoryAtom)
  /** With `merge` the others stay as they are. */
  updateAddressesInfo = contextAtomMethod(
    (_get, set, { data, merge = false }: { data: AddressBadges; merge?: boolean }) => {
      set(addressesInfoAtom(), (current) => (merge ? { ...current, ...data } : data))
      set(addressesInfoDataReadyAtom(), true)
    },
  )
}

export const useHistoryListActions = createActionsHook({
  actions: new ContextJotaiActionsHistoryList(),
  useContextData: useHistoryListContextData,
})
