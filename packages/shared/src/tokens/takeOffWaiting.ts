import { BigNumber } from 'bignumber.js'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { toDecimal } from '@shared/numbers/toDecimal'

/** What payments on their way leave of a balance, which still has it all. In token units. */
export function takeOffWaiting({
  networkId,
  address,
  balance,
  spends,
}: {
  networkId: string
  /** Of the token. Empty for the coin. */
  address: string
  balance: string
  /** By token. */
  spends: Record<string, string>
}): { left: string; taken: string } {
  const keyOf = (text: string) => foldEvmCase({ networkId, text })
  const taken = Object.entries(spends)
    .filter(([token]) => keyOf(token) === keyOf(address))
    .reduce((sum, [, amount]) => sum.plus(amount), toDecimal(0))
  const left = BigNumber.max(toDecimal(balance).minus(taken), 0)
  return { left: left.toFixed(), taken: taken.toFixed() }
}
