import { Interface } from 'ethers'
import { readFields } from '@shared/helpers/readFields'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { readQuantity } from '../../base/numbers/readQuantity'
import type { SwapCall } from '../../base/types'
import type { AskNode } from '../payments/findReplacement'
import { tryCall } from './tryCall'
import type { TrialTerms } from './tryCall'

const exchange = new Interface(['function swap() returns (uint256[] amounts)'])

/** Some exchanges don't say what they send, and who wants to keep it can say anything: no less counts than the least. */
function countSent({ returnData, least }: { returnData: unknown; least: bigint }): bigint {
  try {
    const [amounts] = exchange.decodeFunctionResult('swap', String(returnData))
    const told: bigint = amounts.at(-1) ?? 0n
    return told > least ? told : least
  } catch {
    return least
  }
}

async function fetchTerms({ ask, from }: { ask: AskNode; from: string }): Promise<Omit<TrialTerms, 'gas'>> {
  const [price, balance, latest] = await Promise.all([
    ask('eth_gasPrice', []),
    ask('eth_getBalance', [from, 'latest']),
    ask('eth_getBlockByNumber', ['latest', false]),
  ])
  const { baseFeePerGas, mixHash: prevRandao, miner: feeRecipient } = readFields(latest)
  return {
    gasPrice: readQuantity({ name: 'gas price', value: price }),
    balance: readQuantity({ name: 'balance', value: balance }),
    block: { baseFeePerGas, prevRandao, feeRecipient },
  }
}

/**
 * What an exchange sends, and what arrives of that: some tokens keep a part of each transfer. Nothing where the node can't
 * try it out, or the swap fails.
 */
export async function simulateSwap({
  ask,
  tx,
  call: { target: spender, fromToken: token, paid: amount, toToken, leastReceived: least, recipient },
}: {
  ask: AskNode
  tx: EvmEncodedTx
  call: SwapCall
}): Promise<{ sent: bigint; arrived: bigint } | undefined> {
  const attempt = async (terms?: TrialTerms) => {
    const approval = token ? { token, spender, amount } : undefined
    const trial = await tryCall({ ask, tx, approval, owner: recipient, tokens: [toToken], terms })
    if (!trial) return undefined
    const { returnData, gasUsed, changes } = trial
    return { gasUsed, sent: countSent({ returnData, least }), arrived: changes[0] ?? 0n }
  }
  const askTerms = fetchTerms({ ask, from: tx.from ?? '' }).catch(() => undefined)
  const [free, terms] = await Promise.all([attempt(), askTerms])
  if (!free || free.arrived <= 0n) return free
  if (!terms) return undefined
  // A thief's contract plays honest where nobody pays for it. What is given back at the end needs gas, too.
  const gas = (free.gasUsed * 3n) / 2n
  return attempt({ ...terms, gas, balance: terms.balance + gas * terms.gasPrice })
}
