import { EFeeType, ESendFeeStatus } from '@shared/enums/fee'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { createResettableJotaiContext } from '../../createResettableJotaiContext'

const { Provider, withProvider, useContextData, contextAtom, contextAtomMethod, resetAtoms } =
  createResettableJotaiContext()
export {
  Provider as ProviderJotaiContextSendConfirm,
  withProvider as withSendConfirmProvider,
  useContextData as useSendConfirmContextData,
  contextAtomMethod,
  resetAtoms,
}

/** In the order in which they are signed. */
export const { atom: unsignedTxsAtom, use: useUnsignedTxsAtom } = contextAtom<UnsignedTx[]>([])
export const { atom: decodedTxsAtom, use: useDecodedTxsAtom } = contextAtom<DecodedTx[]>([])

export const { atom: sendSelectedFeeAtom, use: useSendSelectedFeeAtom } = contextAtom({
  feeType: EFeeType.Standard,
  presetIndex: 0,
})
/** What the user typed, while the custom fee is chosen. */
export const { atom: customFeeAtom, use: useCustomFeeAtom } = contextAtom<FeeInfoUnit | undefined>(undefined)
/** One fee for each transaction. */
export const { atom: sendSelectedFeeInfoAtom, use: useSendSelectedFeeInfoAtom } = contextAtom<
  ({ feeInfos: SendSelectedFeeInfo[] } & Partial<Omit<SendSelectedFeeInfo, 'feeInfo'>>) | undefined
>(undefined)
export const { atom: sendFeeStatusAtom, use: useSendFeeStatusAtom } = contextAtom({
  status: ESendFeeStatus.Idle,
  errMessage: '',
})
/** While there is only one preset, the choice of a preset means nothing. */
export const { atom: isSinglePresetAtom, use: useIsSinglePresetAtom } = contextAtom(true)

// Amounts are in token units.
export const { atom: nativeTokenTransferAmountAtom, use: useNativeTokenTransferAmountAtom } = contextAtom('0')
/** What is really sent of a whole balance, once the fee is known. */
export const { atom: nativeTokenTransferAmountToUpdateAtom, use: useNativeTokenTransferAmountToUpdateAtom } =
  contextAtom({ isMaxSend: false, amountToUpdate: '0' })
export const { atom: nativeTokenInfoAtom, use: useNativeTokenInfoAtom } = contextAtom({
  isLoading: false,
  balance: '0',
  logoURI: '',
})

export const { atom: sendTxStatusAtom, use: useSendTxStatusAtom } = contextAtom({
  isInsufficientNativeBalance: false,
  isSubmitting: false,
})
/** Empty while nothing speaks against the send. */
export const { atom: preCheckTxStatusAtom, use: usePreCheckTxStatusAtom } = contextAtom({ errorMessage: '' })

/** The allowance as it was asked for, before the user changes it. */
export const { atom: tokenApproveInfoAtom, use: useTokenApproveInfoAtom } = contextAtom({
  originalAllowance: '',
  originalIsUnlimited: false,
})
/** What the user typed. */
export const { atom: txAdvancedSettingsAtom, use: useTxAdvancedSettingsAtom } = contextAtom({
  nonce: '',
  dataChanged: false,
})
