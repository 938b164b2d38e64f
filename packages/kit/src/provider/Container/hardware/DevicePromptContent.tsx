import { useIntl } from 'react-intl'
import { Button } from '@components/index'
import { CommonDeviceLoading } from '@kit/components/Hardware/CommonDeviceLoading'
import { ConfirmPassphrase } from '@kit/components/Hardware/ConfirmPassphrase'
import { EnterPassphraseOnDevice, EnterPinOnDevice } from '@kit/components/Hardware/DevicePanel'
import { EnterPin } from '@kit/components/Hardware/EnterPin'
import type { EDeviceType } from '@shared/enums/deviceType'
import { ETranslations } from '@shared/locale/ETranslations'
import type { HardwareUiState } from '@shared/types/hardwareUiState'
import type { DevicePrompt } from './describePrompt'
import { devicePromptActions } from './devicePromptActions'

/** What the user does here, or sees to be done on the device. */
export function DevicePromptContent({
  prompt: { kind },
  state: { connectId, payload },
  deviceType,
}: {
  prompt: DevicePrompt
  state: HardwareUiState
  deviceType: EDeviceType
}) {
  const { formatMessage } = useIntl()
  const actions = devicePromptActions(connectId)
  const cancel = (
    <Button size="large" onPress={actions.cancel}>
      {formatMessage({ id: ETranslations.global_cancel })}
    </Button>
  )
  switch (kind) {
    case 'pin':
      return <EnterPin onConfirm={actions.sendPin} switchOnDevice={actions.typePinOnDevice} />
    case 'passphrase':
    case 'newPassphrase':
      return (
        <ConfirmPassphrase
          isNew={kind === 'newPassphrase'}
          onConfirm={actions.sendPassphrase}
          switchOnDevice={actions.typePassphraseOnDevice}
          switchToAttachedPin={payload.existsAttachPinUser ? actions.typeAttachedPin : undefined}
        />
      )
    case 'pinOnDevice':
      return (
        <>
          <EnterPinOnDevice deviceType={deviceType} />
          {cancel}
        </>
      )
    case 'passphraseOnDevice':
      return (
        <>
          <EnterPassphraseOnDevice deviceType={deviceType} />
          {cancel}
        </>
      )
    default:
      return <CommonDeviceLoading deviceType={deviceType}>{cancel}</CommonDeviceLoading>
  }
}
