/*
 * Draws the address book row. A press opens the address book through `tryWithToast`, which deals
 * with a failure.
 */
import { useShowAddressBook } from '@kit/hooks/addressBook/useShowAddressBook'
import { tryWithToast } from '@kit/utils/tryWithToast'
import type { SettingsRowProps } from '../sections/SettingsSectionConfig'
import { TabSettingsListItem } from './TabSettingsListItem'

export function AddressBookListItem(props: SettingsRowProps) {
  const showAddressBook = useShowAddressBook()
  return <TabSettingsListItem {...props} drillIn onPress={() => tryWithToast(showAddressBook)} />
}
