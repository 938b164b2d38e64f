import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

export const { target: addressBookPersistAtom, use: useAddressBookPersistAtom } = globalAtom<{
  /** Set after each change, so that lists load again. */
  updateTimestamp?: number
  /** The notice about safe addresses was shown. */
  hideDialogInfo?: boolean
}>({ name: EAtomNames.addressBookPersistAtom, initialValue: {}, persist: true })
