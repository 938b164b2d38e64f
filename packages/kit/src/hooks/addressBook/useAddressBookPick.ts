import { useCallback } from 'react'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EModalAddressBookRoutes, EModalRoutes, type ModalAddressBookParamList } from '@shared/routes'

/**
 * Taken from the route's own list, so a change to the screen's params shows up at the callers as a
 * type error.
 */
type PickParams = ModalAddressBookParamList[EModalAddressBookRoutes.PickItemModal]

/** Lets the user pick one of the saved recipients. */
export function useAddressBookPick(): (params: PickParams) => void {
  const navigation = useAppNavigation()
  // Stays the same function while `navigation` does.
  return useCallback(
    (params) =>
      navigation.pushModal(EModalRoutes.AddressBookModal, {
        screen: EModalAddressBookRoutes.PickItemModal,
        params,
      }),
    [navigation],
  )
}
