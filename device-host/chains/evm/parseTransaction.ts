import { isHexString } from 'ethers'
import { parseAddress } from './parseAddress'

export type EvmTransaction = {
  from?: string
  /** Missing when the transaction creates a contract. */
  to?: string
  value: bigint
  data: string
  /** Each entry costs gas. */
  accessList?: unknown
  gasLimit?: bigint
}

/** Hexadecimal or decimal. */
const parseAmount = (value: unknown): bigint | undefined => {
  const isAmount =
    typeof value === 'number' || (typeof value === 'string' && /^(0x[\da-f]+|\d+)$/i.test(value))
  return isAmount ? BigInt(value) : undefined
}

/** Nothing when there is neither a recipient nor data, as before the user has filled in a form. */
export const parseTransaction = (encodedTx: unknown): EvmTransaction | undefined => {
  if (typeof encodedTx !== 'object' || encodedTx === null) return undefined
  const fields: Record<string, unknown> = { ...encodedTx }
  const to = parseAddress(fields.to)
  const data = isHexString(fields.data) ? fields.data : '0x'
  if (!to && data === '0x') return undefined
  return {
    from: parseAddress(fields.from),
    to,
    value: parseAmount(fields.value) ?? 0n,
    data,
    accessList: fields.accessList,
    gasLimit: parseAmount(fields.gasLimit ?? fields.gas),
  }
}
