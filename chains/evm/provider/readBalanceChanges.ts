import { toQuantity } from 'ethers'
import { KelvraLocalError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { readQuantity } from '../../base/numbers/readQuantity'
import type { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'
import { buildContractCall, readContractAnswer } from './contractCalls'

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
 * balances tell, before its block and after it. Nothing where they may differ for another reason. Fails where they can't
 * be had: the node may be busy or have forgotten them, or one of its machines may lack the block.
 */
export async function readBalanceChanges({
  contracts,
  ...query
}: Query & CalledContracts): Promise<Map<string, bigint>> {
  const { client, accountAddress, call } = query
  const { block, nonce, value, fee } = call
  const places = { before: toQuantity(block - 1n), after: toQuantity(block) }
  const tokens = contracts.slice(0, mostTokens)
  const readCount = async (place: string) =>
    readQuantity({
      name: 'nonce',
      value: await client.call('eth_getTransactionCount', [accountAddress, place]),
    })
  const readBalances = async (place: string) => {
    const [coins, ...units] = await client.batchCall([
      ['eth_getBalance', [accountAddress, place]],
      ...tokens.map((contract) =>
        buildContractCall({ contract, name: 'balanceOf', args: [accountAddress], block: place }),
      ),
    ])
    return { coins: readQuantity({ name: 'balance', value: coins }), units: units.map(readUnits) }
  }

  // These first: a node that has forgotten them isn't asked for each balance.
  const [countBefore, countAfter] = await Promise.all([readCount(places.before), readCount(places.after)])
  if (countAfter <= nonce) throw new KelvraLocalError('The node is behind')
  if (countBefore !== nonce || countAfter !== nonce + 1n) return new Map()
  const [before, after] = await Promise.all([readBalances(places.before), readBalances(places.after)])

  const changes = new Map<string, bigint>()
  for (const [index, contract] of tokens.entries()) {
    const [had, has] = [before.units[index], after.units[index]]
    if (had !== undefined && has !== undefined && had !== has) changes.set(contract, has - had)
  }
  const coins = after.coins - before.coins + value + fee
  // Some chains take another fee than their receipts tell: what is no more than that isn't certain to have come.
  if (coins > fee && (await checkIsAlone(query))) changes.set('', coins)
  return changes
}

const readUnits = (answer: unknown): bigint | undefined => {
  const units = readContractAnswer({ name: 'balanceOf', answer })
  return typeof units === 'bigint' ? units : undefined
}

/** Whether nothing else in the block names the account: it may have been paid there, too. */
async function checkIsAlone({ client, accountAddress, call: { block, txid } }: Query): Promise<boolean> {
  const { transactions, ...others } = readFields(
    await client.call('eth_getBlockByNumber', [toQuantity(block), true]),
  )
  if (!Array.isArray(transactions)) throw new KelvraLocalError('The node is behind')
  const rest = transactions.filter((tx) => String(readFields(tx).hash).toLowerCase() !== txid.toLowerCase())
  return !JSON.stringify([others, rest]).toLowerCase().includes(accountAddress.slice(2))
}
