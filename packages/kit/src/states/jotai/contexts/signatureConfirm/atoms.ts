import { EFeeType } from '@shared/enums/fee'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { LeftBehind } from '@shared/types/leftBehind'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { TronResourceRentalInfo } from '@shared/types/unsignedTxUpdates'
import { createJotaiContext } from '../../createJotaiContext'

const { Provider, useContextData, contextAtom, contextAtomMethod } = createJotaiContext()
export {
  Provider as ProviderJotaiContextSignatureConfirm,
  useContextData as useSignatureConfirmContextData,
  contextAtomMethod,
}

/** In the order in which they are signed. */
export const { atom: unsignedTxsAtom, use: useUnsignedTxsAtom } = contextAtom<UnsignedTx[]>([])
export const { atom: decodedTxsAtom, use: useDecodedTxsAtom } = contextAtom<{
  decodedTxs: DecodedTx[]
  isBuildingDecodedTxs: boolean
}>({ decodedTxs: [], isBuildingDecodedTxs: true })

export const { atom: sendSelectedFeeAtom, use: useSendSelectedFeeAtom } = contextAtom<{
  feeType: EFeeType
  presetIndex: number
  /** Who suggested a custom fee. */
  source?: 'dapp' | 'wallet'
}>({ feeType: EFeeType.Standard, presetIndex: 0 })
/** What the user typed, while the custom fee is chosen. */
export const { atom: customFeeAtom, use: useCustomFeeAtom } = contextAtom<FeeInfoUnit | undefined>(undefined)
/** One fee for each transaction. */
export const { atom: sendSelectedFeeInfoAtom, use: useSendSelectedFeeInfoAtom } = contextAtom<
  | ({
      feeInfos: SendSelectedFeeInfo[]
      leftBehind?: LeftBehind
    } & Partial<Omit<SendSelectedFeeInfo, 'feeInfo'>>)
  | undefined
>(undefined)
/** While there is only one preset, the choice of a preset means nothing. */
export const { atom: isSinglePresetAtom, use: useIsSinglePresetAtom } = contextAtom(true)
/** What is to be paid beside the network's fee. */
export const { atom: extraFeeInfoAtom, use: useExtraFeeInfoAtom } = contextAtom({ feeNative: '0' })

// Amounts are in token units.
/** What is really sent of a whole balance, once the fee is known. */
export const { atom: nativeTokenTransferAmountToUpdateAtom, use: useNativeTokenTransferAmountToUpdateAtom } =
  contextAtom({ isMaxSend: false, amountToUpdate: '0' })
export const { atom: nativeTokenInfoAtom, use: useNativeTokenInfoAtom } = contextAtom({
  isLoading: false,
  balance: '0',
  /** What payments on their way take; the balance is without it. */
  waiting: '0',
  logoURI: '',
})
export const { atom: tokenTransferAmountAtom, use: useTokenTransferAmountAtom } = contextAtom('0')

/** The shortfalls and the highest fee are given while the balance isn't enough. */
export const { atom: sendTxStatusAtom, use: useSendTxStatusAtom } = contextAtom<{
  isInsufficientNativeBalance: boolean
  isInsufficientTokenBalance: boolean
  isSubmitting: boolean
  /** It isn't only the fee that is too much. */
  isAmountAboveBalance?: boolean
  fillUpNativeBalance?: string
  fillUpTokenBalance?: string
  isBaseOnEstimateMaxFee?: boolean
  maxFeeNative?: string
  /** A token of which less is left than is to be sent. */
  missingToken?: { symbol: string; left: string; waiting: string }
  /** Why nobody can tell the fee; it stands in its place. */
  feeProblem?: string
}>({ isInsufficientNativeBalance: false, isInsufficientTokenBalance: false, isSubmitting: false })
/** Empty while nothing speaks against the send. */
export const { atom: preCheckTxStatusAtom, use: usePreCheckTxStatusAtom } = contextAtom({ errorMessage: '' })

/** What the user typed. */
export const { atom: txAdvancedSettingsAtom, use: useTxAdvancedSettingsAtom } = contextAtom({
  nonce: '',
  dataChanged: false,
})

export const { atom: tronResourceRentalInfoAtom, use: useTronResourceRentalInfoAtom } =
  contextAtom<TronResourceRentalInfo>({
    isResourceRentalNeeded: false,
    isResourceRentalEnabled: false,
    isSwapTrxEnabled: false,
  })
/** The fee is paid with a token in place of the network's coin. */
export const { atom: payWithTokenInfoAtom, use: usePayWithTokenInfoAtom } = contextAtom({
  enabled: false,
  balance: '0',
})
/** Whether somebody else pays the fee. */
export const { atom: megafuelEligibleAtom, use: useMegafuelEligibleAtom } = contextAtom({
  sponsorable: false,
  sponsorName: '',
})
