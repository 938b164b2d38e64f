/*
 * Runs the chain's precheck over a batch in order, and the first transaction that fails ends it
 * with the vault's error, leaving those after it unchecked.
 */
import { vaultFactory } from '@chains/vaultFactory'
import type { PrecheckUnsignedTxParams } from '@chains/base/types'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'

/** Throws the chain's own reason when one of the transactions may not be sent. */
export async function precheckUnsignedTxs({
  accountId,
  networkId,
  unsignedTxs,
  feeInfos,
  ...check
}: Pick<PrecheckUnsignedTxParams, 'precheckTiming' | 'nativeAmountInfo'> & {
  accountId: string
  networkId: string
  unsignedTxs: UnsignedTx[]
  feeInfos?: Pick<SendSelectedFeeInfo, 'feeInfo'>[]
}): Promise<void> {
  const vault = await vaultFactory.getVault({ accountId, networkId })
  for (const [index, unsignedTx] of unsignedTxs.entries()) {
    // Fees pair with transactions by position; one without an entry is checked with feeInfo
    // undefined.
    await vault.precheckUnsignedTx({ ...check, unsignedTx, feeInfo: feeInfos?.[index]?.feeInfo })
  }
}
