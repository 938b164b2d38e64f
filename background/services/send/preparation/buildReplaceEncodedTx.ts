import { vaultFactory } from '@chains/vaultFactory'
import type { EReplaceTxType } from '@shared/enums/decodedTx'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'

/** The transaction that takes a pending one's place. Its fee is still the old one. */
export async function buildReplaceEncodedTx(params: {
  decodedTx: DecodedTx
  replaceType: EReplaceTxType
}): Promise<EvmEncodedTx> {
  const vault = await vaultFactory.getVault(params.decodedTx)
  return vault.buildReplaceEncodedTx(params)
}
