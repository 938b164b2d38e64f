/*
 * Makes a TronWeb whose signing goes to the wallet, unless the site passes a private key of its
 * own. Replacements are written over the methods of trx, while the originals stay in use for calls
 * with a key. The two functions returned beside it let the caller change account and nodes later.
 */
import { TronWeb } from 'tronweb'
import type { TronNodes } from '@bridge/tronMessages'
import { web3Errors } from '@bridge/web3Errors'

type Trx = TronWeb['trx']

/** The chain's own library as sites know it from wallets: whatever is signed without a key, the wallet signs. */
export function createSiteTronWeb({
  nodes,
  signTransaction,
  signMessage,
}: {
  nodes: TronNodes
  signTransaction: (transaction: unknown) => Promise<unknown>
  signMessage: (message: unknown) => Promise<unknown>
}) {
  const tronWeb = new TronWeb(nodes)
  const { trx } = tronWeb
  // Must be taken before the replacement below, or sign would call itself without end.
  const own = { sign: trx.sign.bind(trx), signMessageV2: trx.signMessageV2.bind(trx) }

  const sign = async (...args: Parameters<Trx['sign']>) => {
    const [transaction, privateKey] = args
    if (privateKey) return own.sign(...args)
    // An object is taken for a transaction; a string without a key is refused.
    if (typeof transaction !== 'string') return signTransaction(transaction)
    // Its older kind of messages can't be read.
    throw web3Errors.rpc.methodNotSupported('The wallet signs messages by signMessageV2')
  }
  const signMessageV2 = async (...args: Parameters<Trx['signMessageV2']>) =>
    args[1] ? own.signMessageV2(...args) : signMessage(args[0])
  Object.assign(trx, { sign, signTransaction: sign, signMessage: sign, signMessageV2 })

  return {
    tronWeb,
    useAccount: (address: string | false) => {
      // Without an account, both forms of the address are set to false.
      if (address) tronWeb.setAddress(address)
      else tronWeb.defaultAddress = { hex: false, base58: false }
    },
    useNodes: ({ fullNode, solidityNode, eventServer }: TronNodes) => {
      tronWeb.setFullNode(fullNode)
      tronWeb.setSolidityNode(solidityNode)
      tronWeb.setEventServer(eventServer)
    },
  }
}
