/*
 * Holds the confirm button of a message request, together with what stands in its way or went
 * wrong. A press runs `confirm`, which guards against a second signing and calls `sign`; the
 * signature goes to `onSigned`, and an error to `fail`. An obstacle found beforehand disables the
 * button, whereas a failure is shown and leaves it usable.
 */
import { useRef, useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert } from '@components/index'
import { DAppRequestFooter } from '@kit/components/DappRequest/DAppRequestFooter'
import type { RiskDetection } from '@kit/components/DappRequest/useRiskDetection'
import { showPassphraseDisabledDialog } from '@kit/components/Hardware/passphraseDisabledDialog'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { MessageConfirmParams } from '@shared/routes'
import { ConfirmElsewhere } from '../confirm/ConfirmElsewhere'
import { useFailure } from '../confirm/useFailure'
import { isRefusal } from '@kit/utils/isRefusal'
import { useMessageObstacle } from './useMessageObstacle'

type MessageConfirmActionsProps = {
  request: MessageConfirmParams
  risk: RiskDetection
  isReady: boolean
  onSigned: (signature: string) => void
}

/** Signs the message, once. */
export function MessageConfirmActions({ request, risk, isReady, onSigned }: MessageConfirmActionsProps) {
  const { accountId, networkId, unsignedMessage, sourceInfo, skipBackupCheck, onFail } = request
  const { formatMessage } = useIntl()
  const obstacle = useMessageObstacle(request)
  const { failure, tellFailure, forgetFailure } = useFailure()
  // A ref and not state: a second press may come before the next render, and would then still read
  // the old value of a state.
  const isSigning = useRef(false)
  const [isAsking, setIsAsking] = useState(false)

  /** Whether it was signed. */
  const sign = async (): Promise<boolean> => {
    const { serviceAccount, serviceSend } = backgroundApiProxy
    const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
    // A wallet without a backup yields `false` and no error: nothing is signed, and the button can
    // be used again.
    if (!skipBackupCheck && (await serviceAccount.checkIsWalletNotBackedUp({ walletId }))) return false
    onSigned(await serviceSend.signMessage({ accountId, networkId, unsignedMessage, sourceInfo }))
    return true
  }
  const fail = (error: unknown) => {
    // A refusal is no failure: it isn't shown, and `onFail` doesn't hear of it, so the request
    // stays open.
    if (isRefusal(error)) return
    // What the dialog turns on must not be told as off afterwards.
    if (!showPassphraseDisabledDialog(error)) tellFailure(error)
    // This also runs when the dialog has taken over the error, so the caller learns of it in
    // either case.
    if (error instanceof Error) onFail?.(error)
  }
  const confirm = async () => {
    if (isSigning.current) return
    isSigning.current = true
    forgetFailure()
    setIsAsking(true)
    // After a signature this stays `true`, so further presses do nothing. `fail` returns nothing,
    // which `??` turns into `false`, and so an error or a refusal allows another try.
    isSigning.current = (await sign().catch(fail)) ?? false
    setIsAsking(false)
  }
  // An obstacle goes before an earlier failure, since it is what blocks the button now.
  const reason = obstacle ?? failure
  return (
    <DAppRequestFooter
      {...risk.footer}
      showContinueOperateCheckbox={risk.showContinueOperate && !obstacle}
      confirmText={formatMessage({ id: ETranslations.global_confirm })}
      confirmButtonProps={{ disabled: !isReady || obstacle !== undefined }}
      onConfirm={confirm}
    >
      {isAsking && <ConfirmElsewhere accountId={accountId} />}
      {reason && <Alert type="critical" icon="ErrorOutline" title={reason} />}
    </DAppRequestFooter>
  )
}
