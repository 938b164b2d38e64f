import { useRef, useState } from 'react'
import { useIntl } from 'react-intl'
import { Alert, Checkbox, Page } from '@components/index'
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
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TxConfirmParams } from '@shared/routes'
import type { SendTxResult } from '@shared/types/sendTxResult'
import { createSender } from './createSender'
import { refreshNonces } from './refreshNonces'
import { signAndSendTxs } from './signAndSendTxs'
import { useObstacle } from './useObstacle'

type TxConfirmActionsProps = {
  request: TxConfirmParams
  onSent: (results: SendTxResult[]) => void
  onFailed: (error: unknown) => void
}

/** Signs and sends what the page shows, and says what speaks against it. */
export function TxConfirmActions({ request, onSent, onFailed }: TxConfirmActionsProps) {
  const { accountId, networkId, transferPayload, signOnly, feeInfoEditable } = request
  const { formatMessage } = useIntl()
  const { current: actions } = useSignatureConfirmActions()
  const [unsignedTxs] = useUnsignedTxsAtom()
  const [{ decodedTxs, isBuildingDecodedTxs }] = useDecodedTxsAtom()
  const [fees] = useSendSelectedFeeInfoAtom()
  const [nativeAmount] = useNativeTokenTransferAmountToUpdateAtom()
  const [{ nonce }] = useTxAdvancedSettingsAtom()
  const [tronResourceRentalInfo] = useTronResourceRentalInfoAtom()
  const [{ isSubmitting }] = useSendTxStatusAtom()
  const obstacle = useObstacle({ accountId })
  const [hasAgreed, setHasAgreed] = useState(false)
  const [failure, setFailure] = useState<string>()
  const [send] = useState(() => createSender({ refreshNonces, signAndSendTxs }))
  const isSending = useRef(false)

  const mustAgree = decodedTxs.some(({ isConfirmationRequired }) => isConfirmationRequired)
  const isReady = !isBuildingDecodedTxs && fees !== undefined && !obstacle && (hasAgreed || !mustAgree)

  const sendOnce = async () => {
    if (!fees) return undefined
    try {
      return await send({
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
        onChange: actions.updateUnsignedTxs,
      })
    } catch (error) {
      setFailure(getErrorText(error))
      onFailed(error)
      return undefined
    }
  }
  const confirm = async () => {
    // The button itself is off only after the next rendering.
    if (isSending.current) return
    isSending.current = true
    actions.updateSendTxStatus({ isSubmitting: true })
    setFailure(undefined)
    const results = await sendOnce()
    if (results) {
      // The page has done its work: its button stays off.
      onSent(results)
      return
    }
    isSending.current = false
    actions.updateSendTxStatus({ isSubmitting: false })
  }

  const reasons = new Set([failure, obstacle])
  return (
    <Page.Footer>
      <Page.FooterActions
        onConfirm={confirm}
        confirmButtonProps={{ disabled: !isReady, loading: isSubmitting }}
      >
        {[...reasons].map(
          (reason) => reason && <Alert key={reason} type="critical" icon="ErrorOutline" title={reason} />,
        )}
        {mustAgree && (
          <Checkbox
            value={hasAgreed}
            onChange={setHasAgreed}
            disabled={isSubmitting}
            label={formatMessage({ id: ETranslations.dapp_connect_proceed_at_my_own_risk })}
          />
        )}
      </Page.FooterActions>
    </Page.Footer>
  )
}
