import {
  useExtraFeeInfoAtom,
  useNativeTokenTransferAmountToUpdateAtom,
  useSendSelectedFeeInfoAtom,
} from '@kit/states/jotai/contexts/signatureConfirm'
import { toDecimal } from '@shared/numbers/toDecimal'
import { roundFee } from './roundFee'

/** What is paid in coins, and the fee as it is shown. That one is missing while it is unknown. */
export function useCoinCosts(): { nativeAmount: string; fee?: string; nativeSymbol: string } {
  const [{ amountToUpdate }] = useNativeTokenTransferAmountToUpdateAtom()
  const [{ feeNative: extraFee }] = useExtraFeeInfoAtom()
  const [fees] = useSendSelectedFeeInfoAtom()
  const { totalNativeForDisplay: fee, feeInfos = [] } = fees ?? {}
  const nativeAmount = toDecimal(amountToUpdate).plus(extraFee).toFixed()
  return {
    nativeAmount,
    fee: fee === undefined ? undefined : roundFee({ fee, nativeAmount }),
    nativeSymbol: feeInfos[0]?.feeInfo.common.nativeSymbol ?? '',
  }
}
