import { p2wpkh, Transaction } from '@scure/btc-signer'
import { pubECDSA } from '@scure/btc-signer/utils.js'
import { takeTurns } from '../takeTurns'
import type { BlockIndex, Coin } from './createBlockIndex'
import type { BitcoinNode } from './startLitecoind'

/** The miner's, who gives away what the blocks bring. These coins are worth nothing. */
const key = new Uint8Array(32).fill(1)
const { script } = p2wpkh(pubECDSA(key))
const scriptHex = Buffer.from(script).toString('hex')

/** One coin. */
const gift = 100_000_000n
/** New coins rest for so many blocks. */
const restingBlocks = 100

const payFrom = ({ coin, receiver }: { coin: Coin; receiver: string }): string => {
  const tx = new Transaction()
  const { txid, vout: index, value: amount } = coin
  tx.addInput({ txid, index, witnessUtxo: { script, amount } })
  tx.addOutput({ script: Buffer.from(receiver, 'hex'), amount: gift })
  if (amount > gift) tx.addOutput({ script, amount: amount - gift })
  tx.sign(key)
  tx.finalize()
  return tx.hex
}

/** Makes the blocks, and has coins to give. */
export const createGiver = async ({ node: { call }, index }: { node: BitcoinNode; index: BlockIndex }) => {
  const { descriptor } = await call<{ descriptor: string }>('getdescriptorinfo', `raw(${scriptHex})`)

  /** The node writes down its blocks only now and then; this makes it, so that a kill takes none. */
  const keepBlocks = () => call('gettxoutsetinfo')

  /** Of two blocks made at the same moment, the chain would lose one. */
  const makeInTurn = takeTurns()

  const mine = (count = 1): Promise<void> =>
    makeInTurn(async () => {
      await call('generatetodescriptor', count, descriptor)
      await keepBlocks()
    })

  await index.refresh()
  const missing = restingBlocks + 1 - index.getHeight()
  if (missing > 0) await mine(missing)

  return {
    mine,
    /** In a block of its own: what else waits goes on waiting. */
    give: (receiver: string): Promise<void> =>
      makeInTurn(async () => {
        await index.refresh()
        const coin = index
          .listCoins(scriptHex)
          .find(
            ({ value, tx }) =>
              value >= gift && tx.block && (!tx.isCoinbase || index.countConfirmations(tx) >= restingBlocks),
          )
        if (!coin) throw new Error('The test chain has no coins left to give')
        await call('generateblock', descriptor, [payFrom({ coin, receiver })])
        await keepBlocks()
      }),
  }
}
