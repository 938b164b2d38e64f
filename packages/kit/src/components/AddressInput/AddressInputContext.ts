import { createContext, use, type Ref } from 'react'

/** Opens what the recipient can be chosen from. */
export type RecipientChooser = { openAddressBook: (searchText?: string) => void; openAccounts: () => void }

type AddressInputContextValue = {
  /** Of the form's field. */
  name?: string
  networkId?: string
  /** The sender. */
  accountId?: string
  /** For what stands outside the field. */
  chooser?: Ref<RecipientChooser>
}

/** What the buttons within an address field have to know of it. */
export const AddressInputContext = createContext<AddressInputContextValue>({})

export const useAddressInputContext = () => use(AddressInputContext)
