/*
 * Does what a site does with the wallet, by ethers. Each method opens a provider of its own over
 * the one injected wallet, so nothing carries over between calls and a change of chain can't trip
 * an older provider. A negative cache timeout turns off the reuse of recent answers, so readings
 * are fresh.
 */
import { BrowserProvider, formatEther, parseEther, toQuantity, verifyMessage, verifyTypedData } from 'ethers'
import type { EthereumProvider } from '../../../../packages/inpage/createEthereumProvider'
import { typedData, type SiteLibrary } from './SiteLibrary'

export function createEthersSite(ethereum: EthereumProvider): SiteLibrary {
  // A provider of this library belongs to one chain.
  const open = () => new BrowserProvider(ethereum, undefined, { cacheTimeout: -1 })
  return {
    connect: async () => (await open().getSigner()).address,
    signText: async (text) => {
      const signer = await open().getSigner()
      // Verifying gives the address recovered from the signature, not a yes or no, so it is
      // compared with the signer's.
      return verifyMessage(text, await signer.signMessage(text)) === signer.address
    },
    signTypedData: async () => {
      const signer = await open().getSigner()
      const { domain, types, message } = typedData
      const signature = await signer.signTypedData(domain, types, message)
      return verifyTypedData(domain, types, message, signature) === signer.address
    },
    pay: async ({ to, coins }) => {
      const signer = await open().getSigner()
      // Gives the hash at once, where `sendTransaction` would first wait until the node knows the
      // transaction.
      return signer.sendUncheckedTransaction({ to, value: parseEther(coins) })
    },
    readBalance: async (address) => formatEther(await open().getBalance(address)),
    readChainId: async () => Number((await open().getNetwork()).chainId),
    useChain: async ({ id, name, node }) => {
      // Wallets expect hex without leading zeros: 31337 becomes 0x7a69.
      const chainId = toQuantity(id)
      try {
        // Any failure here, a refusal included, leads on to adding the chain.
        await open().send('wallet_switchEthereumChain', [{ chainId }])
      } catch {
        const nativeCurrency = { name, symbol: 'COIN', decimals: 18 }
        const chain = { chainId, chainName: name, nativeCurrency, rpcUrls: [node] }
        await open().send('wallet_addEthereumChain', [chain])
      }
    },
  }
}
