/*
 * Turns the raw balance changes of a trial run into changes per owner and token. Changes of
 * holders that nobody asked about are dropped, and coin types are compared in normalized form but
 * reported in the spelling the caller used.
 */
import type { BalanceChange, GasCostSummary } from '@mysten/sui/jsonRpc'
import type { HoldingChange, OrderTrial } from '../../base/types'
import type { SuiDialect } from '../SuiDialect'
import { normalizeCoinType } from './coinTypes'

/** What a trial says that people get or lose, by the names that were asked about. The fee has a line of its own. */
export function countChanges({
  balanceChanges,
  gasUsed: { computationCost, storageCost, storageRebate },
  payer,
  holdings,
  traded,
  dialect,
}: Pick<OrderTrial, 'holdings' | 'traded'> & {
  balanceChanges: BalanceChange[]
  gasUsed: GasCostSummary
  /** Of the fee. */
  payer: string
  dialect: SuiDialect
}): HoldingChange[] {
  const tokens = [...traded, ...holdings.map(({ token }) => token)]
  const owners = [...new Set(holdings.map(({ owner }) => owner))]
  // A rebate larger than both costs makes this negative.
  const fee = BigInt(computationCost) + BigInt(storageCost) - BigInt(storageRebate)
  return balanceChanges.flatMap(({ owner: holder, coinType, amount }) => {
    const address = typeof holder === 'object' && 'AddressOwner' in holder ? holder.AddressOwner : undefined
    const owner = owners.find((one) => dialect.readAddress(one) === address)
    if (!address || !owner) return []
    const type = normalizeCoinType(coinType, dialect)
    const isCoin = type === dialect.coinType
    const known = tokens.find((token) => token && normalizeCoinType(token, dialect) === type)
    // The payer's change already has the fee in it, so it is added back: with costs 1000 + 2000 -
    // 500 = 2500, a change of -12500 becomes -10000.
    const units = BigInt(amount) + (isCoin && address === payer ? fee : 0n)
    return [{ owner, token: isCoin ? '' : (known ?? type), units }]
  })
}
