/*
 * Pays out dollars from an account of its own, in two steps that can be repeated. Signing turns a
 * numbered payment into finished bytes without asking the node. Sending asks the chain how many
 * payments it has taken, has the caller list the signed ones from there on, tops up the account
 * and submits them in order.
 */
import BigNumber from 'bignumber.js'
import { Interface, Transaction, Wallet, id, parseEther, parseUnits, toQuantity } from 'ethers'
import type { JsonRpcProvider } from 'ethers'
import type { DollarPayer } from '../DollarPayer'
import type { Keeper } from './exchange/createKeeper'
import { places } from './exchange/places'

const dollarDecimals = 18
const gasLimit = 100_000
const dollars = new Interface([
  'function transfer(address to, uint256 amount) returns (bool)',
  'function balanceOf(address owner) view returns (uint256)',
])

/**
 * Reads the amount back from the signed bytes, since sending gets nothing else about a payment.
 */
const readUnits = (bytes: string): bigint =>
  BigInt(dollars.decodeFunctionData('transfer', Transaction.from(bytes).data).amount)

/** The account sends nothing else, so the payment's number is its place there: the chain takes each once. */
export const createDollarPayer = ({
  node,
  keeper,
  chainId,
}: {
  node: JsonRpcProvider
  keeper: Keeper
  chainId: string
}): DollarPayer => {
  const payer = new Wallet(id('reward payouts'))

  const readBalance = async () => {
    const data = dollars.encodeFunctionData('balanceOf', [payer.address])
    return BigInt(await node.call({ to: places.dollar, data }))
  }

  /** Before the payments: one without its money would fail, and its number would be gone. */
  const fillUp = async (needed: bigint) => {
    // Only the shortfall is moved: with 30 needed and 12 there, the keeper sends 18. The balance
    // is read again afterwards, so a transfer that did not arrive stops the payout before any
    // number is used.
    const missing = needed - (await readBalance())
    if (missing > 0n) {
      const data = dollars.encodeFunctionData('transfer', [payer.address, missing])
      await keeper.send([{ to: places.dollar, data, gas: gasLimit }], { isUrgent: true })
    }
    if ((await readBalance()) < needed) throw new Error('The test chain has no dollars for the payouts')
    await node.send('anvil_setBalance', [payer.address, toQuantity(parseEther('10000'))])
  }

  return {
    dollar: places.dollar,
    sign: ({ number, to, amount }) => {
      // Rounds down to whole units, so nobody gets more than the stated amount: 1.5 becomes
      // 1500000000000000000.
      const units = amount.shiftedBy(dollarDecimals).toFixed(0, BigNumber.ROUND_DOWN)
      const payment = Transaction.from({
        type: 2,
        chainId: BigInt(chainId),
        nonce: number,
        to: places.dollar,
        data: dollars.encodeFunctionData('transfer', [to, units]),
        gasLimit,
        maxFeePerGas: parseUnits('1000', 'gwei'),
        maxPriorityFeePerGas: parseUnits('1', 'gwei'),
      })
      payment.signature = payer.signingKey.sign(payment.unsignedHash)
      return { bytes: payment.serialized, txId: payment.hash ?? '' }
    },
    send: async (listFrom) => {
      const countInBlocks = () => node.getTransactionCount(payer.address, 'latest')
      // The list must begin with the payment whose number equals this count. After a gap in the
      // numbers, the chain would hold back all that follow.
      const missing = listFrom(await countInBlocks())
      if (missing.length === 0) return countInBlocks()
      await fillUp(missing.reduce((sum, bytes) => sum + readUnits(bytes), 0n))
      for (const bytes of missing) {
        // Refused, it may have got there before: the next call sees.
        await node.send('eth_sendRawTransaction', [bytes]).catch(() => undefined)
      }
      return countInBlocks()
    },
  }
}
