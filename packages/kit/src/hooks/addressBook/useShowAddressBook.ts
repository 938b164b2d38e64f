/*
 * Leads to the address book in steps that each wait for the one before: the notice, unless it was
 * seen already, then the password, then the page.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAddressBookPersistAtom } from '@background/states/atoms'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { EModalAddressBookRoutes, EModalRoutes } from '@shared/routes'
import { showAddressSafeNotificationDialog } from './showAddressSafeNotificationDialog'

/** Opens the address book for who knows the password. Rejects when they don't enter it. */
export function useShowAddressBook(): () => Promise<void> {
  const intl = useIntl()
  const navigation = useAppNavigation()
  const [{ hideDialogInfo }] = useAddressBookPersistAtom()
  return async () => {
    if (!hideDialogInfo) {
      await showAddressSafeNotificationDialog({ intl })
      // Stored before the password is asked for, so the notice counts as seen even if the password
      // isn't entered.
      await backgroundApiProxy.serviceAddressBook.hideDialogInfo()
    }
    // A rejection ends the function here: no page opens and no visit is logged.
    await backgroundApiProxy.servicePassword.promptPasswordVerify()
    navigation.pushModal(EModalRoutes.AddressBookModal, { screen: EModalAddressBookRoutes.ListItemModal })
    defaultLogger.setting.page.enterAddressBook()
  }
}
