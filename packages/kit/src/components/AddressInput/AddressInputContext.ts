import { createContext, use } from 'react'

type AddressInputContextValue = {
  /** Of the form's field. */
  name?: string
  networkId?: string
  /** The sender. */
  accountId?: string
}

/** What the buttons within an address field have to know of it. */
export const AddressInputContext = createContext<AddressInputContextValue>({})

export const useAddressInputContext = () => use(AddressInputContext)
