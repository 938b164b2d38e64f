/*
 * Builds the transfer data on mount, lists it, and sends that same object once the user has typed
 * the code from the receiving device. The footer opens the code dialog, whose confirmation goes
 * through trySending to send. On success the flow is left and a final dialog appears. Data that
 * turns out empty cancels the transfer, and so does any error in send, a wrong code included.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert, Dialog, SizableText, Toast, YStack } from '@components/index'
import { EmailOTPDialog } from '@kit/components/EmailOTPDialog'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { ReadFooter } from '@kit/components/ReadFooter/ReadFooter'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { tryWithToast } from '@kit/utils/tryWithToast'
import type { TransferRoomUser } from '@shared/endpoints/transferRooms'
import { KelvraLocalError } from '@shared/errors'
import { wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { buildVerifyCode } from './buildVerifyCode'
import { DeviceItem } from './DeviceItem'
import { useVudadTransferExit } from './exit/useVudadTransferExit'
import { LeavingWallets } from './LeavingWallets'
import { useVerificationDialog } from './useVerificationDialog'
import { WaitingTransferCompleteAlert } from './WaitingTransferCompleteAlert'

/**
 * Taken once for the module, so the hooks below needn’t list it as a dependency.
 */
const { serviceVudadTransfer } = backgroundApiProxy

/** Whoever was lured here by somebody else reads first what that one would get. Exactly that is sent. */
export function SendingDevice({
  receiver,
  randomNumber,
}: {
  receiver: TransferRoomUser
  randomNumber?: string
}) {
  const { formatMessage } = useIntl()
  const { exitTransferFlow } = useVudadTransferExit()
  const { open, finish } = useVerificationDialog()
  const [isSending, setIsSending] = useState(false)
  // The empty dependency list keeps the data from being rebuilt while the user reads it. Both the
  // list on the screen and the sending use this result, and run builds it again after a failed
  // attempt.
  const {
    result: data,
    isLoading,
    run,
  } = usePromiseResult(() => serviceVudadTransfer.buildTransferData(), [], {
    watchLoading: true,
  })

  // Undefined until the data is there, so the effect below doesn’t refuse too early.
  const isEmpty = data?.isEmptyData
  // An effect event, so that a new formatMessage doesn’t repeat the toast and the cancelling.
  const refuse = useEffectEvent(() => {
    Toast.error({ title: formatMessage({ id: ETranslations.transfer_no_data }) })
    void serviceVudadTransfer.cancelTransfer()
  })
  useEffect(() => {
    if (isEmpty) refuse()
  }, [isEmpty])

  const send = async (typedCode: string) => {
    // Checked before anything else, so a wrong code sends nothing and never shows the sending
    // state. For the receiver a--123456 and the number 222222 the user has to type 345678.
    if (typedCode !== buildVerifyCode({ userId: receiver.id, randomNumber })) {
      throw new KelvraLocalError(formatMessage({ id: ETranslations.vudad_transfer_wrong_code }))
    }
    await wait(120)
    // Set before the dialog goes away, so that the page behind it no longer offers to cancel when
    // it can be reached again.
    setIsSending(true)
    // Awaited, so the data goes out only after finish has resolved.
    await finish()
    // The footer exists only once there is data, but the type still allows undefined, and this
    // narrows it for the call.
    if (!data) throw new KelvraLocalError('No data to transfer')
    // Leaving the flow and reporting success both wait for this call. If it rejects, neither
    // happens and trySending takes over.
    await serviceVudadTransfer.sendTransferData({ transferData: data })
    exitTransferFlow()
    Dialog.show({
      icon: 'CheckRadioOutline',
      tone: 'success',
      title: formatMessage({ id: ETranslations.global_sent_successfully }),
      description: [
        formatMessage(
          { id: ETranslations.transfer_data_sent_to_target },
          { deviceType: receiver.appPlatformName },
        ),
        // The other device may still lose what it hasn't imported.
        formatMessage({ id: ETranslations.vudad_transfer_sender_note }),
      ].join(' '),
      showCancelButton: false,
      onConfirmText: formatMessage({ id: ETranslations.global_i_got_it }),
      disableDrag: true,
      dismissOnOverlayPress: false,
    })
  }
  // The footer is freed before the cancelling, so it doesn’t keep loading if that call is slow or
  // fails.
  const trySending = async (typedCode: string) => {
    if (await tryWithToast(() => send(typedCode))) return
    setIsSending(false)
    await serviceVudadTransfer.cancelTransfer()
  }
  // The code is already on the other device’s screen, so sendCode does nothing and there is no
  // button to send it again.
  const askForCode = () =>
    open({
      renderContent: (
        <EmailOTPDialog
          title={formatMessage({ id: ETranslations.vudad_enter_verification_code })}
          description={formatMessage({ id: ETranslations.vudad_enter_verification_code_from_other_device })}
          sendCode={async () => undefined}
          hideResendButton
          onConfirm={trySending}
        />
      ),
    })

  // Covers loading, a failed build that can be retried, and empty data while the cancelling is
  // under way. Below this line data is present and not empty.
  if (!data || isEmpty) return <PageLoading isLoading={isLoading} onRetry={run} />
  return (
    <YStack gap="$5">
      {isSending && <WaitingTransferCompleteAlert />}
      <SizableText role="heading" aria-level={2} size="$headingXl" overflowWrap="anywhere">
        {formatMessage(
          { id: ETranslations.vudad_transfer_leaves_title },
          { device: receiver.appPlatformName },
        )}
      </SizableText>
      <DeviceItem userInfo={receiver} />
      <Alert
        type="warning"
        icon="ErrorOutline"
        title={formatMessage({ id: ETranslations.vudad_transfer_leaves_warning })}
      />
      <LeavingWallets privateData={data.privateData} />
      <ReadFooter
        // What has gone out can't be taken back.
        onCancel={isSending ? undefined : () => serviceVudadTransfer.cancelTransfer()}
        onConfirmText={formatMessage({ id: ETranslations.global_continue })}
        confirmButtonProps={{ loading: isSending }}
        onConfirm={askForCode}
      />
    </YStack>
  )
}
