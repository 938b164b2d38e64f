/*
 * Writes a network's native token into the local token store. The symbol doubles as the name,
 * since callers give no separate one.
 */
import type { SimpleDb } from '../../../dbs/simple/createSimpleDb'

export type NativeToken = { networkId: string; symbol: string; decimals: number; logoURI?: string }

/** Of a network whose tokens no server knows. */
export function saveNativeToken({
  simpleDb,
  networkId,
  symbol,
  decimals,
  logoURI = '',
}: NativeToken & { simpleDb: SimpleDb }): Promise<void> {
  const token = { address: '', name: symbol, symbol, decimals, logoURI, isNative: true }
  return simpleDb.localTokens.updateTokens({ networkId, tokens: [token] })
}
