/*
 * Offers a developer row that spoils the address book's verification hash on purpose. A dialog
 * asks first, and the background service does the work.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Toast } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { SectionPressItem } from './SectionPressItem'

const askToTamper = () => {
  Dialog.show({
    title: 'Tamper Address Book',
    description:
      'This is a feature specific to development environments. Function used to simulate address data being tampered with',
    confirmButtonProps: { variant: 'destructive' },
    // Returns at once, so the dialog isn't given the promise to wait for.
    onConfirm: () => {
      void tryWithToast(async () => {
        // The success message is reached only if this call didn't throw.
        await backgroundApiProxy.serviceAddressBook.__dangerTamperVerifyHashForTest()
        Toast.success({ title: 'The address book has been tampered with' })
      })
    },
  })
}

export const AddressBookDevSetting = () => (
  <SectionPressItem
    icon="Notebook1Outline"
    title="Hack Address Book"
    testID="temper-address-book"
    onPress={askToTamper}
  />
)
