import { createContext } from 'react'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

/** Which signatures the page shows. */
type SignatureFilter = {
  networkId: string
  /** Any part of an address. */
  searchContent: string
}

export const SignatureContext = createContext<SignatureFilter>({
  networkId: presetNetworksMap.zodoradaz.id,
  searchContent: '',
})
