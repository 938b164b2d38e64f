import { JsonRpcProvider, Wallet, parseEther, toQuantity } from 'ethers'
import type { TransactionReceipt, TransactionRequest } from 'ethers'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerCallName, ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { startAnvil } from '../../device-host/chains/evm/anvil/startAnvil'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import type { LocalChain } from '../../device-host/chains/LocalChain'
import { startServices } from '../../device-host/services/startServices'
import { waitForReceipt } from './waitForReceipt'

/** The test chain with its exchange, and the servers that answer from it. */
export const startExchange = async ({
  stateDir,
  blockTime,
  hasEarn,
  hasPerps,
  otherChains = [],
}: {
  /** What an earlier run left there goes on. */
  stateDir: string
  /** Seconds; without it each transaction gets its own block. */
  blockTime?: number
  /** With what one lends and stakes there. */
  hasEarn?: boolean
  /** With perpetuals that are traded there. */
  hasPerps?: boolean
  otherChains?: LocalChain[]
}) => {
  const anvil = await startAnvil({ stateDir, blockTime })
  const node = new JsonRpcProvider(anvil.url, 31_337, {
    staticNetwork: true,
    cacheTimeout: -1,
    pollingInterval: 100,
  })
  const chains = [evmChain({ nodeUrl: anvil.url, hasExchange: true, hasEarn, hasPerps }), ...otherChains]
  const server = startServices({ chains, stateDir })

  const ask = async <Name extends ServerCallName>(
    name: Name,
    request: ServerRequest<Name>,
    currency?: string,
  ): Promise<ServerReply<Name>> => {
    const { method, path } = serverCalls[name]
    // Queries arrive as texts, and without what is undefined.
    const known = Object.entries(request).filter(([, value]) => value !== undefined)
    const query = Object.fromEntries(known.map(([key, value]) => [key, String(value)]))
    const sent = method === 'GET' ? { query } : { body: JSON.parse(JSON.stringify(request)) }
    const { code, message, data } = await server.answerCall({ method, path, ...sent, currency })
    if (code !== 0) throw new Error(message)
    return data as ServerReply<Name>
  }

  return {
    node,
    ask,
    /** Somebody with coins. */
    createTrader: async (coins = '100') => {
      const wallet = new Wallet(Wallet.createRandom().privateKey, node)
      await node.send('anvil_setBalance', [wallet.address, toQuantity(parseEther(coins))])
      return {
        wallet,
        address: wallet.address.toLowerCase(),
        /** Waits until it is in a block. */
        send: async (transaction: TransactionRequest): Promise<TransactionReceipt> => {
          // Pools need a little more once a second has gone by.
          const gasLimit = ((await wallet.estimateGas(transaction)) * 12n) / 10n
          const { hash } = await wallet.sendTransaction({ ...transaction, gasLimit })
          const receipt = await waitForReceipt(node, hash)
          if (receipt.status !== 1) throw new Error(`${hash} has failed`)
          return receipt
        },
      }
    },
    stop: async () => {
      await server.stop()
      node.destroy()
      await anvil.stop()
    },
  }
}

export type Trader = Awaited<ReturnType<Awaited<ReturnType<typeof startExchange>>['createTrader']>>
