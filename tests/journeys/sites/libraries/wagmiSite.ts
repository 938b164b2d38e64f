/*
 * Does what a site does with the wallet, by wagmi. Here the config holds the state: `connect` must
 * come first, and signing, paying and reading the chain then rely on the connection it has stored.
 * Wagmi does the sending and viem's helpers check the signatures.
 */
import {
  connect,
  createConfig,
  getBalance,
  getConnection,
  injected,
  sendTransaction,
  signMessage,
  signTypedData,
  switchChain,
  unstable_connector,
} from '@wagmi/core'
import { formatEther, parseEther, verifyMessage, verifyTypedData, type Address } from 'viem'
import { typedData, type SiteChain, type SiteLibrary } from './SiteLibrary'
import { toViemChain } from './viemSite'

/** Finds the wallet by what it announces. */
export function createWagmiSite(chains: [SiteChain, SiteChain]): SiteLibrary {
  const [first, second] = chains.map(toViemChain)
  // Sends readings through the connected wallet instead of to a node, for both chains.
  const transport = unstable_connector(injected)
  const config = createConfig({
    chains: [first, second],
    transports: { [first.id]: transport, [second.id]: transport },
  })
  // Reads the stored connection without asking the wallet, and throws when there is none, so no
  // signature is checked against a missing address.
  const findAddress = () => {
    const { address } = getConnection(config)
    if (!address) throw new Error('Not connected')
    return address
  }
  return {
    connect: async () => {
      // Looked up at each connecting, not when the config is made, so a wallet that announces
      // itself later is found, too.
      const connector = config.connectors.find(({ name }) => name === 'Kelvra')
      if (!connector) throw new Error('The wallet was not announced')
      return (await connect(config, { connector })).accounts[0]
    },
    signText: async (message) => {
      const signature = await signMessage(config, { message })
      return verifyMessage({ address: findAddress(), message, signature })
    },
    signTypedData: async () => {
      const data = { ...typedData, primaryType: 'Order' } as const
      const signature = await signTypedData(config, data)
      return verifyTypedData({ address: findAddress(), ...data, signature })
    },
    pay: ({ to, coins }) => sendTransaction(config, { to: to as Address, value: parseEther(coins) }),
    readBalance: async (address) =>
      formatEther((await getBalance(config, { address: address as Address })).value),
    // This is the chain that wagmi believes in, kept up to date by the wallet's events; 0 stands
    // for no connection.
    readChainId: async () => getConnection(config).chainId ?? 0,
    // The id is enough, as wagmi takes the rest from its config; a chain that isn't among the two
    // fails.
    useChain: async ({ id }) => void (await switchChain(config, { chainId: id })),
  }
}
