import { useIntl } from 'react-intl'
import { Button, Dialog, SizableText, YStack } from '@components/index'
import { useHelpLink } from '@kit/hooks/useHelpLink'
import { getErrorText } from '@shared/errors/getErrorText'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'
import { CommonDeviceLoading } from '../Hardware/CommonDeviceLoading'
import { toDeviceType } from '../Hardware/deviceShapes'
import { useFirmwareVerifyBase, type VerifiableDevice } from './useFirmwareVerifyBase'
import { VerifyHashRow } from './VerifyHashRow'

const parts = [
  ['certificate', ETranslations.device_serial_number],
  ['firmware', ETranslations.global_firmware],
  ['bluetooth', ETranslations.global_bluetooth],
  ['bootloader', ETranslations.global_bootloader],
] as const

type Continue = { onContinue: (answer: { checked: boolean }) => unknown }

/** Checks a device, and lets the user go on unless it was found not to be genuine. */
export function FirmwareAuthenticationDialogContent({
  device,
  onContinue,
}: Continue & { device: VerifiableDevice }) {
  const verification = useFirmwareVerifyBase({ device })
  return <FirmwareVerificationView {...verification} deviceType={device.deviceType} onContinue={onContinue} />
}

/** What was found, as far as it goes. */
export function FirmwareVerificationView({
  deviceType,
  result,
  error,
  versionCompareResult,
  verifyAgain,
  onContinue,
}: Continue & ReturnType<typeof useFirmwareVerifyBase> & Pick<VerifiableDevice, 'deviceType'>) {
  const { formatMessage } = useIntl()
  const supportUrl = useHelpLink({ path: 'requests/new' })
  const format = (id: ETranslations) => formatMessage({ id })
  const texts = {
    verifying: [format(ETranslations.device_check_title)],
    official: [format(ETranslations.device_check_authenticity)],
    unofficial: [format(ETranslations.global_unverified), format(ETranslations.device_check_not_genuine)],
    unknown: [format(ETranslations.global_unverified), format(ETranslations.device_check_not_judged)],
    error: [format(ETranslations.global_unverified), getErrorText(error)],
  }
  const [title, description] = texts[result]
  const canGoOn = result === 'unknown' || result === 'error'
  return (
    <YStack gap="$5">
      {result === 'verifying' && <CommonDeviceLoading deviceType={toDeviceType(deviceType)} />}
      <YStack aria-live="polite" gap="$1.5">
        <Dialog.Title>{title}</Dialog.Title>
        {description && (
          <SizableText size="$bodyLg" color={result === 'unofficial' ? '$textCritical' : '$textSubdued'}>
            {description}
          </SizableText>
        )}
      </YStack>
      {versionCompareResult && (
        <YStack role="list" gap="$4">
          {parts.map(([part, id]) => {
            const { format: build, ...match } = versionCompareResult[part]
            return <VerifyHashRow key={part} title={format(id)} result={build} {...match} />
          })}
        </YStack>
      )}
      {result === 'official' && (
        <Button variant="primary" size="large" onPress={() => onContinue({ checked: true })}>
          {format(ETranslations.global_done)}
        </Button>
      )}
      {result === 'unofficial' && (
        <Button variant="primary" size="large" onPress={() => openUrlExternal(supportUrl)}>
          {format(ETranslations.global_contact_us)}
        </Button>
      )}
      {canGoOn && (
        <YStack gap="$3">
          <Button variant="primary" size="large" onPress={verifyAgain}>
            {format(ETranslations.device_check_again)}
          </Button>
          <Button size="large" onPress={() => onContinue({ checked: false })}>
            {format(ETranslations.global_continue)}
          </Button>
        </YStack>
      )}
    </YStack>
  )
}
