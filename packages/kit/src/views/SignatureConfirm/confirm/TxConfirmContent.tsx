/*
 * Puts the request into the store and lays out the page from there. A layout effect writes the
 * transactions and the first fee choice; the hooks after it decode the transactions, fetch their
 * costs and work out the figures. The user sees a failure if decoding fails, a skeleton until
 * something is decoded, and then the whole content. A failure of the costs replaces only the fee
 * box, not the page.
 */
import { useLayoutEffect, type ReactNode } from 'react'
import { Alert, YStack } from '@components/index'
import {
  useDecodedTxsAtom,
  useSendTxStatusAtom,
  useSignatureConfirmActions,
  useUnsignedTxsAtom,
} from '@kit/states/jotai/contexts/signatureConfirm'
import { EFeeType } from '@shared/enums/fee'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TxConfirmParams } from '@shared/routes'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { TxAdvancedSettings } from '../advancedSettings/TxAdvancedSettings'
import { ProviderInfo } from '../details/ProviderInfo'
import { TxConfirmExtraInfo } from '../extraInfo/TxConfirmExtraInfo'
import { TxFeeInfo } from '../fee/TxFeeInfo'
import { useSuggestedFee } from '../fee/useSuggestedFee'
import { ConfirmSkeleton } from './ConfirmSkeleton'
import { FailureNotice } from './FailureNotice'
import { leaveOutRepeated } from './leaveOutRepeated'
import { TxTotal } from './TxTotal'
import { useConfirmationFigures } from './useConfirmationFigures'
import { useCosts } from './useCosts'
import { useDecodeTxs } from './useDecodeTxs'

/** Everything that the user reads before signing, from what the transactions do to what they cost. */
export function TxConfirmContent({
  request,
  network,
  vaultSettings,
  children,
}: {
  request: TxConfirmParams
  network: ServerNetwork
  vaultSettings: VaultSettings
  /** What the transactions do. */
  children: ReactNode
}) {
  const { accountId, networkId, transferPayload, useFeeInTx, feeInfoEditable, sourceInfo } = request
  // Settings that a chain leaves out count as the first fee preset, no typed prices and no nonce
  // field.
  const { defaultFeePresetIndex = 0, editFeeEnabled = false, nonceRequired = false } = vaultSettings
  const { current: actions } = useSignatureConfirmActions()
  const [unsignedTxs] = useUnsignedTxsAtom()
  const [{ decodedTxs }] = useDecodedTxsAtom()
  const [{ isSubmitting }] = useSendTxStatusAtom()

  // A layout effect runs before the browser paints and before the passive effects of the same
  // commit. It runs again for each new unsignedTxs array and then resets the fee choice and the
  // transactions, edits included, so the caller has to keep the array the same between renderings.
  useLayoutEffect(() => {
    // Only the first transaction's fee is looked at. With useFeeInTx set but no feeInfo there, the
    // choice is Standard with the default preset, just as without the flag.
    const ownFee = useFeeInTx ? request.unsignedTxs[0]?.feeInfo : undefined
    const feeType = ownFee ? EFeeType.Custom : EFeeType.Standard
    actions.updateCustomFee(ownFee)
    actions.updateSendSelectedFee({ feeType, presetIndex: defaultFeePresetIndex })
    actions.updateUnsignedTxs(request.unsignedTxs)
  }, [actions, request.unsignedTxs, useFeeInTx, defaultFeePresetIndex])

  const decoding = useDecodeTxs({ accountId, networkId, transferPayload, sourceInfo })
  const { estimatedFeePollingInterval: pollingSeconds } = vaultSettings
  const { costs, error: costsError, retry } = useCosts({ accountId, networkId, pollingSeconds })
  useSuggestedFee({ costs, isFromSite: sourceInfo !== undefined })
  useConfirmationFigures({ costs, costsError, network, vaultSettings, transferPayload })

  // Stands before the check for an empty list: a first decoding that fails leaves no transactions,
  // and the skeleton would hide the error and its retry. Both returns have to stay below the
  // hooks, which React needs in the same order at each rendering.
  if (decoding.error !== undefined) {
    return (
      <FailureNotice
        title={ETranslations.feedback_failed_to_parse_transaction}
        error={decoding.error}
        onRetry={decoding.retry}
        isRetrying={decoding.isRetrying}
      />
    )
  }
  if (decodedTxs.length === 0) return <ConfirmSkeleton />
  const warnings = leaveOutRepeated({ warnings: request.warnings ?? [], unsignedTxs, decodedTxs })
  // Costs that fail while the transaction is being submitted don't replace the fee box, so the
  // user keeps seeing the fee that was confirmed.
  return (
    <YStack gap="$5">
      {warnings.map((warning) => (
        <Alert key={warning} type="warning" icon="InfoCircleOutline" title={warning} />
      ))}
      {children}
      <TxConfirmExtraInfo accountId={accountId} networkId={networkId} vaultSettings={vaultSettings} />
      <ProviderInfo unsignedTxs={unsignedTxs} />
      {costsError === undefined || isSubmitting ? (
        <YStack gap="$3" p="$4" borderRadius="$3" bg="$bgSubdued">
          <TxFeeInfo
            estimates={costs?.estimates ?? []}
            canTypePrices={editFeeEnabled}
            hasDetails={vaultSettings.checkFeeDetailEnabled}
            isEditable={feeInfoEditable}
            transferPayload={transferPayload}
          />
          <TxTotal />
        </YStack>
      ) : (
        <FailureNotice title={ETranslations.send_estimated_gas_failure} error={costsError} onRetry={retry} />
      )}
      <TxAdvancedSettings hasNonce={nonceRequired} />
    </YStack>
  )
}
