import { useNetwork } from '@kit/hooks/useNetwork'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import type { DecodedTx } from '@shared/types/decodedTx'

/** The fee as a row shows it. */
export function useFeeInfoInDecodedTx({ decodedTx }: { decodedTx: DecodedTx }) {
  const { networkId, totalFeeInNative, totalFeeFiatValue } = decodedTx
  return {
    txFee: totalFeeInNative ?? '-',
    txFeeFiatValue: totalFeeFiatValue,
    txFeeSymbol: useNetwork({ networkId })?.symbol ?? '',
    hideFeeInfo: useVaultSettings({ networkId })?.hideFeeInfoInHistoryList ?? false,
  }
}
