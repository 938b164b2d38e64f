import { isValidSuiAddress, normalizeStructTag, parseStructTag } from '@mysten/sui/utils'
import type { SuiDialect } from '../SuiDialect'

/** Whether a text names a type, as tokens go by them: an address, a module and a name. */
export function checkIsCoinType(text: string, { readAllAddresses }: SuiDialect): boolean {
  try {
    const { address, module, name } = parseStructTag(readAllAddresses(text))
    return isValidSuiAddress(address) && /^\w+$/.test(module) && /^\w+$/.test(name)
  } catch {
    return false
  }
}

/** Addresses in types are written in several lengths. What is no type stays as it is. */
export function normalizeCoinType(coinType: string, dialect: SuiDialect): string {
  if (coinType === dialect.coinType || !checkIsCoinType(coinType, dialect)) return coinType
  const normalized = normalizeStructTag(dialect.readAllAddresses(coinType))
  return normalized === normalizeStructTag(dialect.coinType) ? dialect.coinType : normalized
}

/** Of a coin that lies in the account. The type of anything else stays as it is. */
export function readCoinType(objectType: string): string {
  const [, coinType] = /^0x0*2::coin::Coin<(.+)>$/.exec(objectType) ?? []
  return coinType ?? objectType
}
