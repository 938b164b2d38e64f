import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog } from '@components/index'
import { SectionPressItem } from './SectionPressItem'

const askToTamper = () => {
  Dialog.show({
    title: 'Tamper Address Book',
    description:
      'This is a feature specific to development environments. Function used to simulate address data being tampered with',
    confirmButtonProps: { variant: 'destructive' },
    onConfirm: () => {
      void backgroundApiProxy.serviceAddressBook.__dangerTamperVerifyHashForTest()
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
