import { hexlify, Interface, randomBytes, ZeroAddress } from 'ethers'
import { readFields } from '@shared/helpers/readFields'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { readQuantity } from '../../../base/numbers/readQuantity'
import type { OrderTrial } from '../../../base/types'
import { ABI } from '../../decoder/ABI'
import type { AskNode } from '../../payments/findReplacement'
import { orderTrialCode } from './orderTrialCode'

const erc20 = new Interface(ABI.ERC20)
const program = new Interface([
  'function run((address to, uint256 value, bytes data)[] calls, (address token, address owner)[] holdings) returns (uint256[] earlier, uint256[] later)',
  'function count((address token, address owner)[] holdings) view returns (uint256[] amounts)',
])

/** More than any order needs, and less than nodes allow. */
const mostGas = 10_000_000n

const toHex = (number: bigint) => `0x${number.toString(16)}`
const read = (value: unknown) => readQuantity({ name: 'quantity', value })

type Question = Omit<OrderTrial, 'encodedTx' | 'traded'> & {
  ask: AskNode
  tx: EvmEncodedTx & { from: string }
}

/** What a payment has around it: a thief's contract plays honest where nobody pays for it. */
type Terms = { gasPrice: bigint; balance: bigint; block: Record<string, unknown> }

/** Some tokens want the old one taken back first. */
const listApprovals = ({ approval }: Question) =>
  (approval ? [0n, approval.amount] : []).map((amount) => ({
    to: approval?.token.toLowerCase() ?? '',
    value: '0x0',
    data: erc20.encodeFunctionData('approve', [approval?.spender, amount]),
  }))

async function fetchTerms({ ask, tx: { from } }: Question): Promise<Terms> {
  const [price, balance, latest] = await Promise.all([
    ask('eth_gasPrice', []),
    ask('eth_getBalance', [from, 'latest']),
    ask('eth_getBlockByNumber', ['latest', false]),
  ])
  const { baseFeePerGas, mixHash: prevRandao, miner: feeRecipient } = readFields(latest)
  return {
    gasPrice: read(price),
    balance: read(balance),
    block: { baseFeePerGas, prevRandao, feeRecipient },
  }
}

const describeHoldings = ({ holdings }: Question) =>
  holdings.map(({ token, owner }) => ({ token: token || ZeroAddress, owner }))

/** Nothing where the node can't do this. */
async function simulate(
  question: Question,
  { gas, gasPrice = 0n, balance, block }: Partial<Terms> & { gas?: bigint } = {},
): Promise<{ isDone: boolean; gasUsed: bigint; changes: bigint[] } | undefined> {
  const {
    ask,
    tx: { from, to, value, data },
    holdings,
  } = question
  // At an address of its own each time: a contract could look whether it is there.
  const counter = hexlify(randomBytes(20))
  const count = { from, to: counter, data: program.encodeFunctionData('count', [describeHoldings(question)]) }
  const approvals = listApprovals(question).map((call) => ({ from, ...call }))
  const price = gas && { gas: toHex(gas), gasPrice: toHex(gasPrice) }
  const calls = [...approvals, count, { from, to, value, data, ...price }, count]
  const stateOverrides = {
    [counter]: { code: orderTrialCode },
    ...(balance !== undefined && { [from]: { balance: toHex(balance) } }),
  }
  const blockStateCalls = [{ blockOverrides: block, stateOverrides, calls }]
  const blocks = await ask('eth_simulateV1', [{ blockStateCalls }, 'latest']).catch(() => undefined)
  const results = readFields(Array.isArray(blocks) ? blocks[0] : undefined).calls
  const answers = Array.isArray(results) ? results.slice(approvals.length).map(readFields) : []
  const [earlier, tried, later] = answers
  // Not every node lets one place code for a trial, or counts that long.
  const isCounted = [earlier, later].every((one) => one?.status === '0x1' && one.returnData !== '0x')
  if (!earlier || !tried || !later || !isCounted) return undefined
  const [before, after] = [earlier, later].map(({ returnData }): bigint[] =>
    program.decodeFunctionResult('count', String(returnData))[0].toArray(),
  )
  const gasUsed = read(tried.gasUsed)
  const isPayers = ({ token, owner }: (typeof holdings)[number]) =>
    !token && owner.toLowerCase() === from.toLowerCase()
  const changes = holdings.map(
    (holding, index) =>
      (after?.[index] ?? 0n) - (before?.[index] ?? 0n) + (isPayers(holding) ? gasUsed * gasPrice : 0n),
  )
  return { isDone: tried.status === '0x1', gasUsed, changes }
}

/** A question that nearly every node answers: for its time, a small program takes the place of the payer's own code. */
async function runProgram(question: Question, { gasPrice, balance }: Terms): Promise<bigint[]> {
  const {
    ask,
    tx: { from, to, value = '0x0', data = '0x' },
    holdings,
  } = question
  const calls = [...listApprovals(question), { to: to?.toLowerCase(), value, data }]
  const call = {
    from,
    to: from,
    data: program.encodeFunctionData('run', [calls, describeHoldings(question)]),
    gas: toHex(mostGas),
    gasPrice: toHex(gasPrice),
  }
  const override = { [from]: { code: orderTrialCode, balance: toHex(balance + mostGas * gasPrice) } }
  const answer = String(await ask('eth_call', [call, 'latest', override]))
  const [earlier, later]: bigint[][] = program.decodeFunctionResult('run', answer).toArray()
  return holdings.map((_, index) => (later?.[index] ?? 0n) - (earlier?.[index] ?? 0n))
}

/** As the payment itself counts it: given more, a contract may pay out what it keeps in earnest. */
async function fetchGasLimit({ ask, tx: { from, to, value, data } }: Question): Promise<bigint | undefined> {
  const estimate = await ask('eth_estimateGas', [{ from, to, value, data }]).catch(() => undefined)
  return typeof estimate === 'string' ? (read(estimate) * 12n) / 10n : undefined
}

/** By how much a call changes each holding. Nothing where the node can't try it out, or the call fails. */
export async function tryCall(question: Question): Promise<bigint[] | undefined> {
  const [free, terms, limit] = await Promise.all([
    simulate(question),
    fetchTerms(question),
    fetchGasLimit(question),
  ])
  if (!free) return runProgram(question, terms)
  if (!free.isDone) return undefined
  // Where an approval is still missing, nobody can estimate it. What is given back at the end needs gas, too.
  const gas = limit ?? (free.gasUsed * 3n) / 2n
  const tried = await simulate(question, { ...terms, gas, balance: terms.balance + gas * terms.gasPrice })
  return tried?.isDone ? tried.changes : undefined
}
