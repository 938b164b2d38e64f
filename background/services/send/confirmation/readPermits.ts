import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'

/** What a signature lets somebody take. Amounts are whole numbers of the smallest unit. */
export type Permit = { token: string; spender: string; units: bigint; isInfinite: boolean }

/** Tokens keep an allowance in all of a word, contracts that manage those of many tokens in a part of it. */
const infinities = [2n ** 256n - 1n, 2n ** 160n - 1n]

/** The approvals in typed data: of a token's own contract, or of one that manages those of many tokens. */
export function readPermits(data: unknown): Permit[] {
  const { domain, message, primaryType } = readFields(data)
  const { to, value, allowed, details, permitted, ...fields } = readFields(message)
  // Such a payment waits for whoever sends it in.
  const isPayment = String(primaryType).endsWith('WithAuthorization')
  const spender = isPayment ? to : fields.spender
  if (typeof spender !== 'string') return []
  const ownAmount = value ?? (allowed === undefined ? undefined : allowed ? infinities[0] : 0)
  const own = { token: readFields(domain).verifyingContract, amount: ownAmount }
  return [own, details, permitted].flat().flatMap((part) => {
    const { token, amount } = isPlainObject(part) ? part : {}
    if (typeof token !== 'string' || amount === undefined) return []
    const units = BigInt(String(amount))
    return [{ token, spender, units, isInfinite: infinities.includes(units) }]
  })
}
