/*
 * Holds the confirm button and the notices above it, and runs the attempts to sign. What is signed
 * comes from the store that the rest of the page fills: transactions, fees, nonce and native
 * amount. A press runs confirm, which lets one attempt through at a time, and sendOnce, which
 * hands everything to the sender and reports the outcome through onSent, onFailed or onRefused.
 * Site requests get the footer for sites, others the plain one.
 */
import { useRef, useState } from 'react'
import { useIntl } from 'react-intl'
import { Alert, Checkbox } from '@components/index'
import { DAppRequestFooter } from '@kit/components/DappRequest/DAppRequestFooter'
import type { RiskDetection } from '@kit/components/DappRequest/useRiskDetection'
import { showPassphraseDisabledDialog } from '@kit/components/Hardware/passphraseDisabledDialog'
import { ReadFooter } from '@kit/components/ReadFooter/ReadFooter'
import { useIsInFront } from '@kit/hooks/useIsInFront'
import {
  useDecodedTxsAtom,
  useNativeTokenTransferAmountToUpdateAtom,
  useSendSelectedFeeInfoAtom,
  useSendTxStatusAtom,
  useSignatureConfirmActions,
  useTronResourceRentalInfoAtom,
  useTxAdvancedSettingsAtom,
  useUnsignedTxsAtom,
} from '@kit/states/jotai/contexts/signatureConfirm'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TxConfirmParams } from '@shared/routes'
import type { SendTxResult } from '@shared/types/sendTxResult'
import { ConfirmElsewhere } from './ConfirmElsewhere'
import { createSender } from './createSender'
import { refreshNonces } from './refreshNonces'
import { signAndSendTxs } from './signAndSendTxs'
import { useFailure } from './useFailure'
import { useObstacle } from './useObstacle'

type TxConfirmActionsProps = {
  request: TxConfirmParams
  risk: RiskDetection
  onSent: (results: SendTxResult[]) => void
  onFailed: (error: unknown) => void
  /** The user thought better of it, also on a device. */
  onRefused: () => void
}

/** Signs and sends what the page shows, and says what speaks against it. */
export function TxConfirmActions({ request, risk, onSent, onFailed, onRefused }: TxConfirmActionsProps) {
  const { accountId, networkId, transferPayload, signOnly, feeInfoEditable, sourceInfo } = request
  const { formatMessage } = useIntl()
  const { current: actions } = useSignatureConfirmActions()
  const [unsignedTxs] = useUnsignedTxsAtom()
  const [{ decodedTxs, isBuildingDecodedTxs }] = useDecodedTxsAtom()
  const [fees] = useSendSelectedFeeInfoAtom()
  const [nativeAmount] = useNativeTokenTransferAmountToUpdateAtom()
  const [{ nonce }] = useTxAdvancedSettingsAtom()
  const [tronResourceRentalInfo] = useTronResourceRentalInfoAtom()
  const [{ isSubmitting, feeProblem }] = useSendTxStatusAtom()
  const obstacle = useObstacle({ accountId })
  const [hasAgreed, setHasAgreed] = useState(false)
  const { failure, tellFailure, forgetFailure } = useFailure({ fee: fees?.totalNative, feeProblem })
  // Made once by the lazy initialiser and kept in state, so that a second attempt goes through the
  // same sender as the first.
  const [send] = useState(() => createSender({ refreshNonces, signAndSendTxs }))
  const isSending = useRef(false)
  const isInFront = useIsInFront()

  const isRiskyTx = decodedTxs.some(({ isConfirmationRequired }) => isConfirmationRequired)
  const mustAgree = isRiskyTx || risk.showContinueOperate
  // One box stands for two consents: to a risky transaction, kept here, and to the site, kept in
  // `risk`. If it is ticked before decoding shows a risky transaction, hasAgreed is still false,
  // so the box turns unticked and the user has to agree again. A transaction without risk needs
  // only the site's part.
  const isAgreed = (hasAgreed || !isRiskyTx) && risk.continueOperate
  const agree = (isTicked: boolean) => {
    // While the transaction is still being read, the box is about the site alone.
    setHasAgreed(isTicked && isRiskyTx)
    risk.setContinueOperate(isTicked)
  }
  // All of these must hold at once; fees are undefined until one is selected, so there is no
  // sending before the cost is known.
  const isReady = !isBuildingDecodedTxs && fees !== undefined && !obstacle && isAgreed

  const sendOnce = async () => {
    if (!fees) return undefined
    try {
      // An empty nonce field goes on as undefined, while "0" is a non-empty string and goes on as
      // 0. Through onChange the sender can write changed transactions back to the store, so that
      // the page shows them.
      const results = await send({
        accountId,
        networkId,
        unsignedTxs,
        feeInfos: fees.feeInfos,
        nonce: nonce ? Number(nonce) : undefined,
        nativeAmount,
        transferPayload,
        signOnly,
        feeInfoEditable,
        tronResourceRentalInfo,
        sourceInfo,
        isWanted: isInFront,
        onChange: actions.updateUnsignedTxs,
      })
      // No results and no error means that the user refused.
      if (!results) onRefused()
      return results
    } catch (error) {
      // What the dialog turns on must not be told as off afterwards.
      if (!showPassphraseDisabledDialog(error)) tellFailure(error)
      // Told in either case, also when the dialog took the place of the notice.
      onFailed(error)
      return undefined
    }
  }
  const confirm = async () => {
    // The button itself is off only after the next rendering.
    if (isSending.current) return
    // Set before the first await, so a second press in the same moment already stops at the check
    // above. The old failure is cleared before the new attempt, or its notice would stand beside
    // it.
    isSending.current = true
    actions.updateSendTxStatus({ isSubmitting: true })
    forgetFailure()
    // sendOnce turns an error into undefined, so a refusal and a failure both go on to the lines
    // that free the button again.
    const results = await sendOnce()
    if (results) {
      // The page has done its work: its button stays off.
      onSent(results)
      return
    }
    isSending.current = false
    actions.updateSendTxStatus({ isSubmitting: false })
  }

  // The Set merges a failure and an obstacle with the same text into one alert, which also keeps
  // the keys apart. If both are undefined, nothing is shown for them.
  const notices = [
    isSubmitting && <ConfirmElsewhere key="elsewhere" accountId={accountId} />,
    ...[...new Set([failure, obstacle])].map(
      (reason) => reason && <Alert key={reason} type="critical" icon="ErrorOutline" title={reason} />,
    ),
  ]
  const confirmText = formatMessage({ id: ETranslations.global_confirm })
  const confirmButtonProps = { disabled: !isReady, loading: isSubmitting }
  if (sourceInfo) {
    // risk.footer is spread first so that the props after it win, above all the ones for the box,
    // which here also covers risky transactions.
    return (
      <DAppRequestFooter
        {...risk.footer}
        showContinueOperateCheckbox={mustAgree}
        continueOperate={isAgreed}
        setContinueOperate={agree}
        onConfirm={confirm}
        confirmText={confirmText}
        // What is on its way can't be cancelled here.
        cancelText={isSubmitting ? formatMessage({ id: ETranslations.global_close }) : undefined}
        confirmButtonProps={confirmButtonProps}
      >
        {notices}
      </DAppRequestFooter>
    )
  }
  return (
    <ReadFooter onConfirm={confirm} onConfirmText={confirmText} confirmButtonProps={confirmButtonProps}>
      {notices}
      {mustAgree && (
        <Checkbox
          value={isAgreed}
          onChange={agree}
          disabled={isSubmitting}
          label={formatMessage({ id: ETranslations.dapp_connect_proceed_at_my_own_risk })}
        />
      )}
    </ReadFooter>
  )
}
