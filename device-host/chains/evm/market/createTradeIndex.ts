/*
 * Keeps a record of trades, prices and reserves in memory, built from the pools' sync and swap
 * events. A read compares the newest block with the one the record ends at, fetches the events in
 * between and appends them to a new record; if the chain no longer has that block, it starts over.
 * Events are walked in chain order, because a swap takes its prices from the sync before it. Reads
 * run one after the other, so the same blocks aren't appended twice.
 */
import BigNumber from 'bignumber.js'
import { id, toQuantity } from 'ethers'
import type { JsonRpcProvider } from 'ethers'
import { takeTurns } from '../../takeTurns'
import { findPrices } from '../exchange/findPrices'
import type { Prices } from '../exchange/findPrices'
import { markets } from '../exchange/markets'
import type { Reserves } from '../exchange/readReserves'
import { decimalsOf } from '../exchange/tokens'

type Amount = { token: string; amount: BigNumber }

export type PoolTrade = {
  id: string
  txId: string
  /** In seconds. */
  time: number
  /** Who sent the transaction: the event may name a router. */
  trader: string
  pool: string
  paid: Amount
  received: Amount
  /**
   * Prices just before and just after the sync that belongs to this swap.
   */
  before: Prices
  after: Prices
}

/** The oldest comes first. */
export type TradeIndex = {
  trades: readonly PoolTrade[]
  /** Whenever a pool's reserves have changed. */
  moments: readonly { time: number; prices: Prices }[]
  /**
   * In the smallest units, by pool and then by token, unlike the amounts of trades, which are
   * shifted by the token's decimals.
   */
  reserves: Reserves
  /**
   * The block up to which events were read. It is absent before the first read.
   */
  tip?: { number: number; hash: string; time: number }
}

type Block = { number: string; hash: string; timestamp: string }
type Log = {
  address: string
  topics: string[]
  data: string
  blockTimestamp: string
  transactionHash: string
  logIndex: string
}

const sync = id('Sync(uint112,uint112)')
const swap = id('Swap(address,uint256,uint256,uint256,uint256,address)')

const pools = new Map(
  // A pair keeps its tokens in the order of their addresses.
  markets.flatMap((market) => market.pools.map(({ address, tokens }) => [address, tokens.toSorted()])),
)

/**
 * Cuts off the 0x and reads words of 32 bytes, 64 digits each. Empty data gives an empty list.
 */
const readNumbers = (data: string) => (data.slice(2).match(/.{64}/g) ?? []).map((word) => BigInt(`0x${word}`))

const toAmount = (token: string, amount: bigint): Amount => ({
  token,
  amount: new BigNumber(amount.toString()).shiftedBy(-decimalsOf(token)),
})

/**
 * Sets what came in against what went out, as both can happen with the same token. With in0 = 100,
 * out0 = 10, in1 = 0 and out1 = 5, the trader paid 90 of the first token and received 5 of the
 * second. If in0 isn't greater than out0, the second token counts as the one paid.
 */
const readSwap = ({ tokens, data }: { tokens: string[]; data: string }) => {
  const [in0 = 0n, in1 = 0n, out0 = 0n, out1 = 0n] = readNumbers(data)
  const [first = '', second = ''] = tokens
  const [paid, received] = in0 > out0 ? [in0 - out0, out1 - in1] : [in1 - out1, out0 - in0]
  return {
    paid: toAmount(in0 > out0 ? first : second, paid),
    received: toAmount(in0 > out0 ? second : first, received),
  }
}

const readLogs = ({
  index: { trades, moments, reserves: firstReserves },
  logs,
  traders,
}: {
  index: TradeIndex
  logs: Log[]
  traders: Map<string, string>
}): TradeIndex => {
  // A copy, because the earlier index may still be in a reader's hands.
  const reserves = new Map(firstReserves)
  const newTrades: PoolTrade[] = []
  const newMoments: { time: number; prices: Prices }[] = []
  let after: Prices = moments.at(-1)?.prices ?? new Map()
  let before = after
  for (const { address, topics, data, blockTimestamp, transactionHash, logIndex } of logs) {
    const pool = address.toLowerCase()
    const tokens = pools.get(pool) ?? []
    const time = Number(blockTimestamp)
    if (topics[0] === sync) {
      // Comes right before the event of the swap that caused it.
      const amounts = readNumbers(data)
      reserves.set(pool, new Map(tokens.map((token, place) => [token, amounts[place] ?? 0n])))
      // Moves on with a sync alone, so a swap finds the prices from both sides of its own sync. A
      // sync without a swap gives a moment but no trade.
      before = after
      after = findPrices(reserves)
      newMoments.push({ time, prices: after })
    } else {
      const trader = traders.get(transactionHash) ?? ''
      const place = {
        id: `${transactionHash}-${Number(logIndex)}`,
        txId: transactionHash,
        time,
        trader,
        pool,
      }
      newTrades.push({ ...place, ...readSwap({ tokens, data }), before, after })
    }
  }
  return { trades: [...trades, ...newTrades], moments: [...moments, ...newMoments], reserves }
}

const empty: TradeIndex = { trades: [], moments: [], reserves: new Map() }

/** Everything that was traded in the exchange's pools: read once, then block by block. */
export const createTradeIndex = ({ node }: { node: JsonRpcProvider }) => {
  const inTurn = takeTurns()
  let index = empty

  const readBlock = (block: string): Promise<Block | null> =>
    node.send('eth_getBlockByNumber', [block, false])

  const update = async (): Promise<TradeIndex> => {
    const { tip } = index
    const [latest, known] = await Promise.all([
      readBlock('latest'),
      tip ? readBlock(toQuantity(tip.number)) : null,
    ])
    if (!latest) return index
    // A block that is gone, or has another hash at the same height, shows that the chain was
    // rolled back.
    const isSameChain = tip !== undefined && known?.hash === tip.hash
    if (isSameChain && latest.hash === tip.hash) return index
    // Blocks were taken back: what they had may never have happened.
    const start = isSameChain ? index : empty
    // With the tip at 41, reading goes on from 42. It ends at the number just read, so a block
    // that arrives meanwhile is left for the next read instead of being counted twice.
    const range = { fromBlock: toQuantity(isSameChain ? tip.number + 1 : 0), toBlock: latest.number }
    // The library would take ten times as long for an answer of a thousand events.
    const logs: Log[] = await node.send('eth_getLogs', [
      { ...range, address: [...pools.keys()], topics: [[sync, swap]] },
    ])
    // A transaction with several swaps is asked for once; syncs need no sender.
    const txIds = new Set(logs.filter(({ topics }) => topics[0] === swap).map((log) => log.transactionHash))
    const senders = [...txIds].map(async (txId) => {
      const transaction: { from: string } | null = await node.send('eth_getTransactionByHash', [txId])
      return [txId, transaction?.from.toLowerCase() ?? ''] as const
    })
    const traders = new Map(await Promise.all(senders))
    const { number, hash, timestamp } = latest
    // Replaced only after the requests have succeeded. If one fails, the old index stands and the
    // next read starts from the same tip.
    index = {
      ...readLogs({ index: start, logs, traders }),
      tip: { number: Number(number), hash, time: Number(timestamp) },
    }
    return index
  }

  /** Up to the newest block. */
  return { read: () => inTurn(update) }
}
