/*
 * Gives its callers a function that pushes the edit screen as a modal, with address, network and
 * `isAllowListed` passed on unchanged as its parameters.
 */
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EModalAddressBookRoutes, EModalRoutes } from '@shared/routes'

type Recipient = { address: string; networkId: string; isAllowListed: boolean }

/** Opens the address book's form for a recipient. */
export function useEditRecipient(): (recipient: Recipient) => void {
  const navigation = useAppNavigation()
  return (params) =>
    navigation.pushModal(EModalRoutes.AddressBookModal, {
      screen: EModalAddressBookRoutes.EditItemModal,
      params,
    })
}
