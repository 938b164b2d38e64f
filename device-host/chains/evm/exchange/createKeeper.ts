import { setTimeout as sleep } from 'node:timers/promises'
import { isError, parseEther, toQuantity } from 'ethers'
import type { JsonRpcProvider, TransactionReceipt } from 'ethers'
import { takeTurns } from '../../takeTurns'
import { keeper } from './places'

export type KeeperCall = { to: string; data: string; value?: bigint; gas: number }

const funds = parseEther('1000000000')

/** What fits into one block. The node forgets what it can't fit in. */
const mostGas = 25_000_000

const splitIntoBlocks = (calls: KeeperCall[]): KeeperCall[][] => {
  const blocks: KeeperCall[][] = []
  let used = mostGas
  for (const call of calls) {
    used += call.gas
    if (used > mostGas) {
      blocks.push([])
      used = call.gas
    }
    blocks.at(-1)?.push(call)
  }
  return blocks
}

/** Acts for the exchange, one batch after the other. */
export const createKeeper = ({ node }: { node: JsonRpcProvider }) => {
  const inTurn = takeTurns()
  let isReady = false
  let isStopped = false

  const prepare = async () => {
    if (isReady) return
    await Promise.all([
      node.send('anvil_setBalance', [keeper, toQuantity(funds)]),
      node.send('anvil_impersonateAccount', [keeper]),
    ])
    isReady = true
  }

  /** What the next block can take. */
  const listReady = async (): Promise<string[]> => {
    const { pending }: { pending: Record<string, Record<string, { hash: string }>> } = await node.send(
      'txpool_content',
      [],
    )
    return Object.values(pending[keeper] ?? {}).map(({ hash }) => hash)
  }

  const sendBlock = async ({ calls, isUrgent }: { calls: KeeperCall[]; isUrgent: boolean }) => {
    const nonce = await node.getTransactionCount(keeper, 'pending')
    const sendCall = ({ to, data, value = 0n, gas }: KeeperCall, index: number): Promise<string> => {
      const amounts = { value: toQuantity(value), gas: toQuantity(gas), nonce: toQuantity(nonce + index) }
      return node.send('eth_sendTransaction', [{ from: keeper, to, data, ...amounts }])
    }
    let hashes = await Promise.all(calls.map(sendCall))
    for (let timesLost = 0; timesLost < 50;) {
      // Before the receipts: what has left the pool by then is in a block.
      const ready = await listReady()
      const receipts = await Promise.all(hashes.map((hash) => node.getTransactionReceipt(hash)))
      const found = receipts.filter((receipt) => receipt !== null)
      if (found.length === hashes.length) return found
      if (isStopped) throw new Error('The host is ending')
      if (hashes.some((hash, index) => !receipts[index] && !ready.includes(hash))) {
        timesLost += 1
        // A busy node forgets a transaction, or keeps it back for ever if it came while a block was made.
        if (timesLost % 10 === 0) {
          await node.send('anvil_removePoolTransactions', [keeper])
          hashes = await Promise.all(
            calls.map((call, index) => (receipts[index] ? hashes[index] : sendCall(call, index))),
          )
        }
      }
      await (isUrgent ? node.send('evm_mine', []) : sleep(100))
    }
    throw new Error('The test chain has lost a transaction of its exchange')
  }

  return {
    /** Whether it would succeed now. */
    isPossible: async ({ to, data }: KeeperCall): Promise<boolean> =>
      node.estimateGas({ from: keeper, to, data }).then(
        () => true,
        (error: unknown) => {
          if (isError(error, 'CALL_EXCEPTION')) return false
          throw error
        },
      ),
    /** In this order. Gives what became of each, once all are in blocks. */
    send: (
      calls: KeeperCall[],
      {
        isUrgent = false,
      }: {
        /** Makes blocks where they would come by the clock. */
        isUrgent?: boolean
      } = {},
    ): Promise<TransactionReceipt[]> =>
      inTurn(async () => {
        await prepare()
        const receipts: TransactionReceipt[] = []
        for (const block of splitIntoBlocks(calls)) {
          receipts.push(...(await sendBlock({ calls: block, isUrgent })))
        }
        return receipts
      }),
    /** Nobody waits for blocks any more. */
    stop: () => {
      isStopped = true
    },
  }
}

export type Keeper = ReturnType<typeof createKeeper>
