import type { JsonRpcProvider } from 'ethers'
import { ESwapLimitOrderStatus } from '@shared/endpoints/serverEnums'
import type { SwapOrderDomain, SwapOrderMessage } from '@shared/types/swapSignedOrder'
import { ServerError } from '../../../../services/ServerError'
import { createStore } from '../../../../store/createStore'
import { takeTurns } from '../../../takeTurns'
import type { Keeper } from '../createKeeper'
import { places } from '../places'
import { readAllowance } from '../readAllowance'
import { readBalance } from '../readBalance'
import { readReserves } from '../readReserves'
import { encodeSettlement } from './encodeSettlement'
import { findCancellationSigner, findOrderSigner, identifyOrder } from './orderForm'
import { planFill } from './planFill'
import { readOrder } from './readOrder'
import { readTrades } from './readTrades'
import type { Traded } from './readTrades'

type StoredOrder = {
  owner: string
  order: SwapOrderMessage
  signature: string
  /** Milliseconds. */
  createdAt: number
  isCancelled?: boolean
}

/** An order with what has become of it. */
export type PlacedOrder = StoredOrder & Traded & { id: string; status: ESwapLimitOrderStatus }

const { OPEN, FULFILLED, CANCELLED, EXPIRED, PARTIALLY_FILLED } = ESwapLimitOrderStatus
const pauseMs = 500

const refuse = (message: string): never => {
  throw new ServerError({ code: 400, message })
}

/** Partly filled is what ends so. As long as it goes on, an order is open. */
const judge = ({
  order: { kind, sellAmount, buyAmount, validTo },
  isCancelled,
  sold,
  bought,
  now,
}: Omit<StoredOrder, 'signature'> & Traded & { /** Seconds. */ now: number }): ESwapLimitOrderStatus => {
  const isFilled = kind === 'sell' ? sold >= BigInt(sellAmount) : bought >= BigInt(buyAmount)
  if (isFilled) return FULFILLED
  if (isCancelled) return CANCELLED
  if (now <= validTo) return OPEN
  return sold > 0n ? PARTIALLY_FILLED : EXPIRED
}

/** Keeps signed orders, and fills them from the pools whenever a block makes their price. */
export const createOrderBook = async ({
  node,
  keeper,
  domain,
  stateDir,
}: {
  node: JsonRpcProvider
  keeper: Keeper
  domain: SwapOrderDomain
  stateDir: string
}) => {
  const store = createStore({ stateDir })
  const stored = await store.open<StoredOrder>('orders')
  // An order is either cancelled or filled, never both at the same moment.
  const inTurn = takeTurns()
  let lastBlock = -1
  let timer: ReturnType<typeof setTimeout> | undefined
  let looking: Promise<unknown> = Promise.resolve()
  let isStopped = false

  const list = async (owners: string[]): Promise<PlacedOrder[]> => {
    const entries = [...stored.getRange()].filter(({ value }) => owners.includes(value.owner))
    const [block, ...trades] = await Promise.all([
      node.getBlock('latest'),
      ...owners.map((owner) => readTrades({ node, owner })),
    ])
    const now = Math.max(block?.timestamp ?? 0, Math.floor(Date.now() / 1000))
    const traded = new Map(trades.flatMap((ofOwner) => [...ofOwner]))
    return entries
      .map(({ key: id, value }) => {
        const amounts = traded.get(id) ?? { sold: 0n, bought: 0n }
        return { ...value, ...amounts, id, status: judge({ ...value, ...amounts, now }) }
      })
      .toSorted((a, b) => b.createdAt - a.createdAt)
  }

  /** The oldest first. */
  const listOpen = async () => {
    const running = [...stored.getRange()].filter(({ value }) => !value.isCancelled)
    const placed = await list([...new Set(running.map(({ value }) => value.owner))])
    return placed.filter(({ status }) => status === OPEN).toReversed()
  }

  /** As much as the pools can now. */
  const fill = async ({ order, owner, signature, sold, bought }: PlacedOrder): Promise<void> => {
    const token = order.sellToken
    const [reserves, balance, allowance] = await Promise.all([
      readReserves({ node }),
      readBalance({ node, token, owner }),
      readAllowance({ node, token, owner, spender: places.relayer }),
    ])
    const plan = planFill({
      order,
      filled: order.kind === 'sell' ? sold : bought,
      available: balance < allowance ? balance : allowance,
      reserves,
    })
    if (!plan) return
    const data = encodeSettlement({ order, signature, fill: plan })
    const call = { to: places.settlement, data, gas: 1_000_000 }
    // A receiver may refuse what it is sent. That is no reason to pay for it with each block.
    if (await keeper.isPossible(call)) await keeper.send([call])
  }

  /** Tells whether orders are left that wait for another block. */
  const look = async (): Promise<boolean> => {
    const block = await node.getBlockNumber()
    if (block === lastBlock) return true
    lastBlock = block
    return inTurn(async () => {
      for (const order of await listOpen()) if (!isStopped) await fill(order)
      return (await listOpen()).length > 0
    })
  }

  const lookAgain = ({ delay }: { delay: number }) => {
    clearTimeout(timer)
    if (isStopped) return
    timer = setTimeout(() => {
      looking = look()
        // The node may have been silent.
        .catch(() => {
          lastBlock = -1
          return true
        })
        .then((isNeeded) => isNeeded && lookAgain({ delay: pauseMs }))
    }, delay)
  }
  lookAgain({ delay: 0 })

  return {
    list,
    /** What the owner's open orders still take of a token. */
    readPromised: async ({ owner, token }: { owner: string; token: string }): Promise<bigint> => {
      const orders = (await list([owner])).filter(
        ({ status, order }) => status === OPEN && order.sellToken === token,
      )
      return orders.reduce((sum, { order, sold }) => sum + BigInt(order.sellAmount) - sold, 0n)
    },
    /** Gives its id. The same order is placed once, however often it comes. */
    place: async ({
      order: given,
      owner,
      signature,
    }: {
      order: unknown
      owner: string
      signature: string
    }): Promise<string> => {
      const order = readOrder(given)
      // The contract takes whoever has signed for the owner, and would pay with the signer's tokens.
      if (findOrderSigner({ domain, order, signature }) !== owner) {
        refuse('The order is not signed by its owner')
      }
      if (order.validTo * 1000 < Date.now()) refuse('The order has run out')
      const id = identifyOrder({ domain, order, owner })
      if (!stored.get(id)) await stored.put(id, { owner, order, signature, createdAt: Date.now() })
      lastBlock = -1
      lookAgain({ delay: 0 })
      return id
    },
    /** All of them or none. */
    cancel: ({
      orderIds,
      owner,
      signature,
    }: {
      orderIds: string[]
      owner: string
      signature: string
    }): Promise<void> =>
      inTurn(async () => {
        if (findCancellationSigner({ domain, orderIds, signature }) !== owner) {
          refuse('The cancellation is not signed by the owner')
        }
        const placed = await list([owner])
        const orders = orderIds.map(
          (id) => placed.find((order) => order.id === id) ?? refuse(`There is no order ${id}`),
        )
        if (orders.some(({ status }) => status === FULFILLED)) refuse('The order has been filled')
        await Promise.all(
          orders.map(({ id }) => {
            const order = stored.get(id)
            return order && stored.put(id, { ...order, isCancelled: true })
          }),
        )
      }),
    stop: async () => {
      isStopped = true
      clearTimeout(timer)
      await looking
      await store.stop()
    },
  }
}

export type OrderBook = Awaited<ReturnType<typeof createOrderBook>>
