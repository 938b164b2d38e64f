import { Signature } from 'ethers'
import type { Transaction } from 'ethers'
import { readFields } from '@shared/helpers/readFields'
import type { DecodedTx } from '@shared/types/decodedTx'
import { buildEvmTransaction } from '../core/buildEvmTransaction'
import { readRecipient } from '../decoder/readRecipient'
import { readEncodedTx } from '../transactions/readEncodedTx'

/** Of coins or, behind the recipient, of a token. */
const readUnits = ({ value, data }: Transaction): bigint =>
  data === '0x' ? value : BigInt(`0x${data.slice(74, 138)}`)

/**
 * Whether the account itself has signed what a node names in a payment's place, and pays something else by it. A node that
 * lies may invent one, or take it from another network. The same bill is another amount of coins a moment later.
 */
export function checkPaysOther({
  decodedTx: { encodedTx, nonce, owner },
  rival,
  chainId,
}: {
  decodedTx: DecodedTx
  /** As the node tells it. */
  rival: unknown
  chainId: string
}): boolean {
  const build = (tx: unknown) => buildEvmTransaction({ encodedTx: readEncodedTx(tx), chainId })
  const [payment, other] = [build(encodedTx), build(rival)]
  const { r, s, v } = readFields(rival)
  other.signature = Signature.from({ r: String(r), s: String(s), v: String(v) })
  if (other.from?.toLowerCase() !== owner.toLowerCase() || other.nonce !== nonce) return false
  const payee = payment.data === '0x' ? payment.to : readRecipient(payment.data)
  // Of other calls, only their contract knows whom they pay.
  if (!payee) return false

  const readTarget = ({ to, data }: Transaction) => `${to}${data.slice(0, 74)}`
  if (readTarget(payment) !== readTarget(other)) {
    return !`${other.to}${other.data}`.toLowerCase().includes(payee.slice(2).toLowerCase())
  }
  const [units, otherUnits] = [readUnits(payment), readUnits(other)]
  return (units > otherUnits ? units - otherUnits : otherUnits - units) * 100n > units
}
