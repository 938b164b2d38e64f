import { useLayoutEffect, useRef } from 'react'
import type { Costs } from '@kit/components/FeeEditor/loadCosts'
import { selectFees } from '@kit/components/FeeEditor/selectFees'
import {
  useCustomFeeAtom,
  useDecodedTxsAtom,
  useExtraFeeInfoAtom,
  usePayWithTokenInfoAtom,
  useSendSelectedFeeAtom,
  useSendTxStatusAtom,
  useSignatureConfirmActions,
  useTokenTransferAmountAtom,
  useTronResourceRentalInfoAtom,
} from '@kit/states/jotai/contexts/signatureConfirm'
import { getErrorText } from '@shared/errors/getErrorText'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TransferPayload } from '@shared/types/transferPayload'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { calculateNativeAmount } from './calculateNativeAmount'
import { checkBalance } from './checkBalance'

/**
 * Keeps the store's fee, amount and balance check in step with the costs and the user's choices. They stand still while
 * the send runs: what was shown at the press is signed.
 */
export function useConfirmationFigures({
  costs,
  costsError,
  network,
  vaultSettings,
  transferPayload,
}: {
  costs?: Costs
  costsError?: unknown
  network: ServerNetwork
  vaultSettings: VaultSettings
  transferPayload?: TransferPayload
}): void {
  const { current: actions } = useSignatureConfirmActions()
  const [{ isSubmitting }] = useSendTxStatusAtom()
  const [choice] = useSendSelectedFeeAtom()
  const [customFee] = useCustomFeeAtom()
  const [{ decodedTxs }] = useDecodedTxsAtom()
  const [extraFee] = useExtraFeeInfoAtom()
  const [payWithToken] = usePayWithTokenInfoAtom()
  const [tokenAmount] = useTokenTransferAmountAtom()
  const [rental] = useTronResourceRentalInfoAtom()
  const lowestEstimates = useRef<Costs['estimates']>([])

  useLayoutEffect(() => {
    if (isSubmitting) return
    actions.updateSendTxStatus({
      feeProblem: costsError === undefined ? undefined : getErrorText(costsError),
    })
    if (!costs) {
      actions.updateSendSelectedFeeInfo(undefined)
      return
    }
    const { estimates, waiting, logoURI, missingToken } = costs
    const fees = selectFees({ estimates, choice, customFee })
    const lowest = selectFees({ estimates: lowestEstimates.current, choice, customFee })
    const isLowest = !lowest || toDecimal(fees?.totalNative).lt(lowest.totalNative)
    if (fees && isLowest) lowestEstimates.current = estimates
    const { spendable } = fees ?? {}
    const balance = spendable ?? costs.balance
    actions.updateNativeTokenInfo({ isLoading: false, balance, waiting, logoURI })
    actions.updateIsSinglePreset(estimates[0]?.levels.length === 1)
    actions.updateSendSelectedFeeInfo(
      fees && {
        ...fees,
        feeInfos: fees.feeInfos.map((fee, index) => ({
          ...fee,
          lowestShown: (isLowest ? fees : lowest).feeInfos[index]?.totalNative,
        })),
      },
    )
    if (!fees) return

    const fee = fees.totalNative
    const nativeAmount = calculateNativeAmount({
      decodedTxs,
      balance,
      spendable,
      fee,
      transferPayload,
      network,
      vaultSettings,
    })
    actions.updateNativeTokenTransferAmountToUpdate(nativeAmount)
    actions.updateSendTxStatus({
      missingToken,
      ...checkBalance({
        balance,
        fee,
        leastFee: fees.totalNativeMinForDisplay,
        nativeAmount,
        extraFee: extraFee.feeNative,
        payWithToken,
        tokenAmount,
        rental,
        isPsbt: decodedTxs[0]?.isPsbt,
      }),
    })
  }, [
    actions,
    costs,
    costsError,
    isSubmitting,
    choice,
    customFee,
    decodedTxs,
    extraFee,
    payWithToken,
    tokenAmount,
    rental,
    network,
    vaultSettings,
    transferPayload,
  ])
}
