import { randomUUID } from 'node:crypto'
import BigNumber from 'bignumber.js'
import type { FiatOrderType } from '@shared/types/fiatCrypto'
import { takeTurns } from '../../chains/takeTurns'
import type { Home } from '../Service'
import { findChain } from '../wallet/readInput'
import { leastAmount, mostAmount } from './settings'

export type Order = {
  type: FiatOrderType
  networkId: string
  /** Who gets what is bought. */
  address: string
  /** In coins, once the user has agreed. */
  amount?: string
}

/** What users buy and sell. An order's id is the only way to it, so nobody may guess one. */
export const createOrders = ({ chains, openStore }: Home) => {
  const openBook = () => openStore<Order>('fiatOrders')
  const inTurn = takeTurns()
  const openChain = async ({ networkId }: Order) => {
    const served = findChain({ input: { networkId }, chains })
    const { bridge } = await served.open()
    if (!bridge) throw new Error(`${served.network.name} pays nothing out`)
    return { bridge, decimals: served.network.decimals }
  }

  return {
    create: async (order: Order): Promise<string> => {
      const id = randomUUID()
      await (await openBook()).put(id, order)
      return id
    },
    read: async (id: string): Promise<Order | undefined> => (await openBook()).get(id),
    /** The first amount holds, whatever comes after it. Nothing for what is no amount. */
    agree: (id: string, text: string): Promise<Order | undefined> =>
      inTurn(async () => {
        const book = await openBook()
        const order = book.get(id)
        if (!order || order.amount) return order
        const { decimals } = findChain({ input: order, chains }).network
        // Some phones' keypads have only a comma.
        const amount = new BigNumber(/^\d+([.,]\d+)?$/.test(text) ? text.replace(',', '.') : NaN)
        const isAmount = amount.gte(leastAmount) && amount.lte(mostAmount)
        if (!isAmount || (amount.decimalPlaces() ?? 0) > decimals) return undefined
        const agreed = { ...order, amount: amount.toFixed() }
        await book.put(id, agreed)
        return agreed
      }),
    /** Where to send what is sold. */
    findDeposit: async (id: string, order: Order): Promise<string> =>
      (await openChain(order)).bridge.findDepositAddress(id),
    /** Whether what was bought has arrived. The chain pays each order once, however often it is asked. */
    payOut: async (id: string, order: Order & { amount: string }): Promise<boolean> => {
      const { bridge, decimals } = await openChain(order)
      const amount = BigInt(new BigNumber(order.amount).shiftedBy(decimals).toFixed(0))
      return (await bridge.payOut({ order: id, to: order.address, amount })) !== undefined
    },
  }
}

export type Orders = ReturnType<typeof createOrders>
