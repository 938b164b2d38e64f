import { randomUUID } from 'node:crypto'
import BigNumber from 'bignumber.js'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import { takeTurns } from '../../../chains/takeTurns'
import type { CallContext, Home } from '../../Service'
import { findChain, readAddress, refuse } from '../../wallet/readInput'
import { countAmounts, findEnds, quoteBridge } from './quoteBridge'

type BridgeOrder = {
  /** Where the coins are paid in, and how many, in coins. */
  from: { networkId: string; address: string; amount: string }
  /** Where they are paid out. */
  to: { networkId: string; address: string; amount: string }
  /** Milliseconds. */
  createdAt: number
  payout?: { txid: string; /** Milliseconds. */ at: number }
  /** Nothing can undo the payout any more. */
  isDone?: boolean
}

const pauseMs = 1000
/** A chain may lose its last moments with a kill: until then, the payout is looked up again. */
const doubtMs = 5000
/** Who hasn't paid in by then is looked after only when somebody asks. */
const patienceMs = 24 * 3600 * 1000

/** Takes coins on one chain, each order's at an address of its own, and pays them out on the other. */
export const createBridge = ({ chains, openStore }: Home) => {
  const openOrders = () => openStore<BridgeOrder>('bridgeOrders')
  const inTurn = takeTurns()
  let timer: ReturnType<typeof setTimeout> | undefined
  let isStopped = false

  const toUnits = ({ networkId, amount }: { networkId: string; amount: string }) => {
    const { network } = findChain({ input: { networkId }, chains })
    return BigInt(new BigNumber(amount).shiftedBy(network.decimals).toFixed(0))
  }

  const isPaidIn = async ({ from }: BridgeOrder) => {
    const chain = await findChain({ input: from, chains }).open()
    const account = { address: from.address }
    return BigInt((await chain.readAccount({ account, withCoins: false })).balance ?? 0) >= toUnits(from)
  }

  /** Does what the order waits for, if it can be done. */
  const advance = (id: string): Promise<BridgeOrder | undefined> =>
    inTurn(async () => {
      const orders = await openOrders()
      const order = orders.get(id)
      if (!order || order.isDone || (!order.payout && !(await isPaidIn(order)))) return order
      const { bridge } = await findChain({ input: order.to, chains }).open()
      const txid = await bridge?.payOut({ order: id, to: order.to.address, amount: toUnits(order.to) })
      if (!txid) return order
      const payout = order.payout ?? { txid, at: Date.now() }
      const changed = { ...order, payout, isDone: Date.now() - payout.at > doubtMs }
      await orders.put(id, changed)
      return changed
    })

  const look = async () => {
    const since = Date.now() - patienceMs
    const open = [...(await openOrders()).getRange()].filter(
      ({ value }) => !value.isDone && value.createdAt > since,
    )
    // One chain's trouble is not the other's.
    for (const { key } of open) if (!isStopped) await advance(key).catch(() => undefined)
    return open.length > 0
  }

  const follow = () => {
    clearTimeout(timer)
    if (isStopped) return
    timer = setTimeout(() => {
      void look().then(
        (isNeeded) => isNeeded && follow(),
        () => undefined,
      )
    }, pauseMs)
  }

  return {
    /** Goes on with what was open when the host ended. */
    follow,
    build: async (context: CallContext): Promise<SwapBuildResult> => {
      const { input } = context
      const result = await quoteBridge(context)
      if (result.errorMessage) refuse(result.errorMessage)
      const ends = await findEnds(context)
      const { paid, received } = await countAmounts({ input, ends })
      const receiver =
        (await readAddress({ chain: ends.to, value: input.receivingAddress })) ??
        refuse(`receivingAddress must be an address on ${ends.to.network.name}`)
      const { bridge } = await ends.from.open()
      const orderId = randomUUID()
      const address = (await bridge?.findDepositAddress(orderId)) ?? refuse('The bridge is closed')
      const amount = paid.toFixed()
      await (
        await openOrders()
      ).put(orderId, {
        from: { networkId: ends.from.network.id, address, amount },
        to: { networkId: ends.to.network.id, address: receiver, amount: received.toFixed() },
        createdAt: Date.now(),
      })
      follow()
      return { result, deposit: { to: address, amount }, orderId }
    },
    /** The order as it stands now. */
    read: advance,
    stop: async () => {
      isStopped = true
      clearTimeout(timer)
      await inTurn(async () => undefined)
    },
  }
}

export type Bridge = ReturnType<typeof createBridge>
