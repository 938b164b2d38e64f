/*
 * Does what a site does with the wallet, by viem. One client serves all methods: it sends
 * everything, readings included, through the injected provider and is tied to no chain, so it
 * follows the wallet from chain to chain. Signing and paying ask for the account anew each time.
 */
import {
  createWalletClient,
  custom,
  defineChain,
  formatEther,
  parseEther,
  publicActions,
  verifyMessage,
  verifyTypedData,
  type Address,
} from 'viem'
import type { EthereumProvider } from '../../../../packages/inpage/createEthereumProvider'
import { typedData, type SiteChain, type SiteLibrary } from './SiteLibrary'

/**
 * Shared with the wagmi site, so that both describe a chain alike. The chain's name serves as its
 * coin's name, too.
 */
export const toViemChain = ({ id, name, node }: SiteChain) =>
  defineChain({
    id,
    name,
    nativeCurrency: { name, symbol: 'COIN', decimals: 18 },
    rpcUrls: { default: { http: [node] } },
  })

export function createViemSite(ethereum: EthereumProvider): SiteLibrary {
  // A wallet client can't read balances by itself; the public actions add that over the same
  // transport.
  const client = createWalletClient({ transport: custom(ethereum) }).extend(publicActions)
  const findAccount = async () => (await client.requestAddresses())[0]
  return {
    connect: findAccount,
    signText: async (message) => {
      const account = await findAccount()
      const signature = await client.signMessage({ account, message })
      return verifyMessage({ address: account, message, signature })
    },
    signTypedData: async () => {
      const account = await findAccount()
      // Viem must be told the primary type, which ethers works out by itself. `as const` keeps
      // 'Order' a literal, as the typing needs.
      const data = { ...typedData, primaryType: 'Order' } as const
      const signature = await client.signTypedData({ account, ...data })
      return verifyTypedData({ address: account, ...data, signature })
    },
    // With `chain: null` viem doesn't compare the wallet's chain with an expected one, so the
    // payment goes out on whichever chain is current.
    pay: async ({ to, coins }) =>
      client.sendTransaction({
        account: await findAccount(),
        to: to as Address,
        value: parseEther(coins),
        chain: null,
      }),
    readBalance: async (address) => formatEther(await client.getBalance({ address: address as Address })),
    readChainId: () => client.getChainId(),
    useChain: async (siteChain) => {
      const chain = toViemChain(siteChain)
      // Whatever makes switching fail, the chain is then offered for adding; if that fails as
      // well, the caller gets the error.
      await client.switchChain(chain).catch(() => client.addChain({ chain }))
    },
  }
}
