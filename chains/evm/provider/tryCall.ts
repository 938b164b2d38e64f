import { hexlify, Interface, randomBytes } from 'ethers'
import { readFields } from '@shared/helpers/readFields'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { readQuantity } from '../../base/numbers/readQuantity'
import { ABI } from '../decoder/ABI'
import type { AskNode } from '../payments/findReplacement'

const erc20 = new Interface(ABI.ERC20)

/** Stands on the chain during a trial, and tells an account's coins as a token would. */
const coinReaderCode = '0x6004353160005260206000f3'

const toHex = (number: bigint) => `0x${number.toString(16)}`

/** What a payment has around it, so that a contract can't tell a trial from one. */
export type TrialTerms = {
  gasPrice: bigint
  gas: bigint
  balance: bigint
  block: Record<string, unknown>
}

export type Trial = { returnData: unknown; gasUsed: bigint; changes: bigint[] }

/**
 * By how much a call changes what somebody has of some tokens, of which the empty one is the coin. Nothing where the node
 * can't try it out, or the call fails.
 */
export async function tryCall({
  ask,
  tx: { from = '', to, value, data },
  approval,
  owner = from,
  tokens,
  terms,
}: {
  ask: AskNode
  tx: EvmEncodedTx
  /** What the call needs, which may not be in a block yet. */
  approval?: { token: string; spender: string; amount: bigint }
  owner?: string
  tokens: string[]
  terms?: TrialTerms
}): Promise<Trial | undefined> {
  // At an address of its own each time: a contract could look whether it is there.
  const coinReader = hexlify(randomBytes(20))
  const callToken = (token: string, name: string, args: unknown[]) => ({
    from,
    to: token,
    data: erc20.encodeFunctionData(name, args),
  })
  const balances = tokens.map((token) => callToken(token || coinReader, 'balanceOf', [owner]))
  // Some tokens want the old one taken back first.
  const approvals = approval
    ? [0n, approval.amount].map((amount) => callToken(approval.token, 'approve', [approval.spender, amount]))
    : []
  const price = terms && { gasPrice: toHex(terms.gasPrice), gas: toHex(terms.gas) }
  const calls = [...approvals, ...balances, { from, to, value, data, ...price }, ...balances]
  const stateOverrides = {
    [coinReader]: { code: coinReaderCode },
    ...(terms && { [from]: { balance: toHex(terms.balance) } }),
  }
  const blockStateCalls = [{ blockOverrides: terms?.block, stateOverrides, calls }]
  const blocks = await ask('eth_simulateV1', [{ blockStateCalls }, 'latest'])
  const results = readFields(Array.isArray(blocks) ? blocks[0] : undefined).calls
  const answers = (Array.isArray(results) ? results : []).slice(approvals.length).map(readFields)
  const tried = answers[tokens.length]
  if (answers.length !== 2 * tokens.length + 1 || tried?.status !== '0x1') return undefined
  const told = answers.map(({ returnData }) => String(returnData))
  const [before, after] = [told.slice(0, tokens.length), told.slice(tokens.length + 1)]
  // Not every node lets one place code for a trial.
  if ([...before, ...after].includes('0x')) return undefined
  const gasUsed = readQuantity({ name: 'gas used', value: tried.gasUsed })
  const isPayer = owner.toLowerCase() === from.toLowerCase()
  const fee = terms && isPayer ? gasUsed * terms.gasPrice : 0n
  const read = (value: string | undefined) => readQuantity({ name: 'balance', value })
  const changes = tokens.map((token, index) => read(after[index]) - read(before[index]) + (token ? 0n : fee))
  return { returnData: tried.returnData, gasUsed, changes }
}
