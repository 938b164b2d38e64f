import { toQuantity } from 'ethers'
import { KelvraLocalError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { readQuantity } from '../../base/numbers/readQuantity'
import type { JsonRpcCall, JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'
import { buildContractCall } from './contractCalls'

type Call = { txid: string; block: bigint; nonce: bigint; value: bigint; fee: bigint }

export type CalledContracts = {
  /** In lower case. */
  accountAddress: string
  call: Call
  contracts: string[]
}

type Query = Omit<CalledContracts, 'contracts'> & { client: JsonRPCRequest }

/** Strangers' contracts can log as many moves as they like. */
const mostTokens = 50

/**
 * What a call has changed of its account's tokens, by contract, and what it has brought in coins, under an empty one. The
 * balances tell, before its block and after it. Nothing where they can't be had, or may differ for another reason.
 */
export async function readBalanceChanges({
  contracts,
  ...query
}: Query & CalledContracts): Promise<Map<string, bigint>> {
  const { client, accountAddress, call } = query
  const { block, nonce, value, fee } = call
  const tokens = contracts.slice(0, mostTokens)
  const ask = (place: string): JsonRpcCall[] => [
    ['eth_getTransactionCount', [accountAddress, place]],
    ['eth_getBalance', [accountAddress, place]],
    ...tokens.map((contract) =>
      buildContractCall({ contract, name: 'balanceOf', args: [accountAddress], block: place }),
    ),
  ]
  const newest: JsonRpcCall = ['eth_blockNumber', []]
  const places = [ask(toQuantity(block - 1n)), ask(toQuantity(block)), [newest]]
  const answers = await client.batchChunkCall(places).catch(() => [])
  const [before = [], after = [], [newestBlock] = []] = answers.map((group) => group.map(readUnits))
  // Of a network's machines, one may lack the block that another has told of: it is asked again.
  if (newestBlock !== undefined && newestBlock < block) throw new KelvraLocalError('The node is behind')

  const [countBefore, ...unitsBefore] = before
  const [countAfter, ...unitsAfter] = after
  if (countBefore !== nonce || countAfter !== nonce + 1n) return new Map()
  const readChange = (index: number): bigint | undefined => {
    const [had, has] = [unitsBefore[index], unitsAfter[index]]
    return had === undefined || has === undefined ? undefined : has - had
  }
  const changes = new Map<string, bigint>()
  for (const [index, contract] of tokens.entries()) {
    const units = readChange(index + 1)
    if (units) changes.set(contract, units)
  }
  const coins = (readChange(0) ?? -value - fee) + value + fee
  // Some chains take another fee than their receipts tell: what is no more than that isn't certain to have come.
  if (coins > fee && (await checkIsAlone(query).catch(() => false))) changes.set('', coins)
  return changes
}

const readUnits = (answer: unknown): bigint | undefined => {
  try {
    return readQuantity({ name: 'balance', value: answer })
  } catch {
    return undefined
  }
}

/** Whether nothing else in the block names the account: it may have been paid there, too. */
async function checkIsAlone({ client, accountAddress, call: { block, txid } }: Query): Promise<boolean> {
  const { transactions, ...others } = readFields(
    await client.call('eth_getBlockByNumber', [toQuantity(block), true]),
  )
  if (!Array.isArray(transactions)) return false
  const rest = transactions.filter((tx) => String(readFields(tx).hash).toLowerCase() !== txid.toLowerCase())
  return !JSON.stringify([others, rest]).toLowerCase().includes(accountAddress.slice(2))
}
