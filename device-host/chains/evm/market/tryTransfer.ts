/*
 * Finds out whether a token can be received and passed on, and what part of it gets lost on the
 * way. Two simulations run on the latest state: the first tells how much of a payment reaches a
 * new address, the second repeats that payment and sends the arrived amount back. Nothing is
 * signed or kept, so the payer's key isn't needed.
 */
import BigNumber from 'bignumber.js'
import { Interface, hexlify, randomBytes } from 'ethers'
import type { JsonRpcProvider } from 'ethers'
import type { TransferTrial } from '../../TokenMarket'

const token = new Interface([
  'function transfer(address to, uint256 amount) returns (bool)',
  'function balanceOf(address owner) view returns (uint256)',
])

type Outcome = { status: string; returnData: string }

const hasWorked = (outcome: Outcome | undefined) =>
  // Some tokens answer nothing, others "false" instead of failing.
  outcome?.status === '0x1' && (outcome.returnData === '0x' || BigInt(outcome.returnData) !== 0n)

/**
 * An address without code succeeds with "0x", which BigInt can't parse, so that counts as zero.
 */
const readNumber = (outcome: Outcome | undefined) =>
  outcome?.status === '0x1' && outcome.returnData !== '0x' ? BigInt(outcome.returnData) : 0n

/**
 * As a fraction of what was sent: 1000 sent and 950 arrived make 0.05. Getting more than was sent
 * counts as no loss.
 */
const missingPart = ({ sent, arrived }: { sent: bigint; arrived: bigint }) =>
  arrived >= sent ? new BigNumber(0) : new BigNumber((sent - arrived).toString()).div(sent.toString())

/** Lets the payer pay a stranger, who pays it back. The node only thinks it through. */
export const tryTransfer = async ({
  node,
  contract,
  payer,
  amount,
}: {
  node: JsonRpcProvider
  contract: string
  payer: string
  amount: bigint
}): Promise<TransferTrial> => {
  // Random, so that it holds none of the token beforehand and its balance afterwards is just what
  // arrived.
  const stranger = hexlify(randomBytes(20))
  const pay = ({ from, to, sent }: { from: string; to: string; sent: bigint }) => ({
    from,
    to: contract,
    data: token.encodeFunctionData('transfer', [to, sent]),
  })
  const askBalance = (owner: string) => ({
    to: contract,
    data: token.encodeFunctionData('balanceOf', [owner]),
  })
  // The calls share one block and run in order, each on the state that the one before left.
  const simulate = async (calls: object[]): Promise<Outcome[]> => {
    const [block] = await node.send('eth_simulateV1', [{ blockStateCalls: [{ calls }] }, 'latest'])
    return block.calls
  }

  const payment = pay({ from: payer, to: stranger, sent: amount })
  const [paid, balance] = await simulate([payment, askBalance(stranger)])
  const arrived = readNumber(balance)
  if (!hasWorked(paid) || arrived === 0n) return { isReturnable: false }
  // The first simulation left no trace, so the payment has to come again before the stranger has
  // anything to return.
  const [, before, returned, after] = await simulate([
    payment,
    askBalance(payer),
    pay({ from: stranger, to: payer, sent: arrived }),
    askBalance(payer),
  ])
  const taken = missingPart({ sent: amount, arrived })
  if (!hasWorked(returned)) return { isReturnable: false, taken }
  const takenBack = missingPart({ sent: arrived, arrived: readNumber(after) - readNumber(before) })
  // The worse direction counts. If 950 go back and the payer gains 855, that way takes 0.1, and
  // 0.1 is the answer even if the first took 0.05.
  return { isReturnable: true, taken: BigNumber.max(taken, takenBack) }
}
