/*
 * Sets up a Jotai context for the NFT list, with a search key that starts empty.
 */
import { createJotaiContext } from '../../createJotaiContext'

const { Provider, withProvider, contextAtom, contextAtomMethod } = createJotaiContext()
export { Provider as ProviderJotaiContextNFTList, withProvider as withNFTListProvider, contextAtomMethod }

export const { atom: searchKeyAtom, use: useSearchKeyAtom } = contextAtom('')
