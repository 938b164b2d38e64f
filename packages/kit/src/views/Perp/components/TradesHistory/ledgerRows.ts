import type { PerpsLedgerUpdate } from '@kit/states/jotai/contexts/perps'
import { toDecimal } from '@shared/numbers/toDecimal'

type Delta = PerpsLedgerUpdate['delta']

/** Those that lead out of the account or into it, which shows only by who has sent them. */
const directed = new Set(['internalTransfer', 'subAccountTransfer', 'spotTransfer'])

/** How a change of the account is called. */
export function getDisplayType(type: string, delta: Partial<Delta>, userAddress?: string): string {
  if (!directed.has(type)) return type
  const isOutgoing =
    'user' in delta && userAddress !== undefined && delta.user?.toLowerCase() === userAddress.toLowerCase()
  return `${type}${isOutgoing ? 'Out' : 'In'}`
}

const read = (delta: object, name: string): string | undefined => {
  const value: unknown = Object.entries(delta).find(([field]) => field === name)?.[1]
  return value === undefined || value === null ? undefined : String(value)
}

function findAmount(delta: Partial<Delta>): string {
  const { type } = delta
  const found =
    (type === 'spotTransfer' ? read(delta, 'usdcValue') : undefined) ??
    (type === 'vaultWithdraw' ? read(delta, 'netWithdrawnUsd') || read(delta, 'requestedUsd') : undefined) ??
    (type === 'liquidation' ? read(delta, 'accountValue') : undefined)
  return found || (read(delta, 'usdc') ?? read(delta, 'amount') ?? '0')
}

/** What came in or went out. What comes in is told before the sender's fee. */
export function calculateAmount(delta: Partial<Delta>, displayType: string): string {
  const amount = findAmount(delta)
  const fee = read(delta, 'fee')
  if (!displayType.endsWith('In') || !fee) return amount
  return toDecimal(amount).minus(fee).toFixed()
}
