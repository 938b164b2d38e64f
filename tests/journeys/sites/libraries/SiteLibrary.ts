import type { EthereumProvider } from '../../../../packages/inpage/createEthereumProvider'

/** A chain as sites know it. */
export type SiteChain = { id: number; name: string; node: string }

/** What a site does with the wallet, by one of the libraries that sites use. */
export type SiteLibrary = {
  /** Gives the account's address. */
  connect: () => Promise<string>
  /** Both tell whether the library finds the signature to be the account's. */
  signText: (text: string) => Promise<boolean>
  signTypedData: () => Promise<boolean>
  pay: (payment: { to: string; coins: string }) => Promise<string>
  readBalance: (address: string) => Promise<string>
  readChainId: () => Promise<number>
  useChain: (chain: SiteChain) => Promise<void>
}

export const typedData = {
  domain: { name: 'Shop', version: '1' },
  types: { Order: [{ name: 'amount', type: 'uint256' }] },
  message: { amount: 5n },
}

declare global {
  interface Window {
    ethereum?: EthereumProvider
    openLibraries: (chains: [SiteChain, SiteChain]) => void
    libraries: Record<string, SiteLibrary>
    /** What the provider said by itself. */
    heardEvents: [string, unknown][]
  }
}
