/*
 * Lists hints, each an icon with a text. The wallet scene gets a list made from its flags and the
 * platform, other scenes get the fixed one.
 */
import { useIntl } from 'react-intl'
import { Icon, SizableText, XStack, YStack, type IconName } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { platformEnv } from '@shared/platformEnv/platformEnv'

type Scene = { qrWalletScene: boolean; showUlvoTutorial: boolean }
type Hint = { icon: IconName; text: ETranslations }

/**
 * `text` is also the React key of its row, so a list may not hold the same text twice.
 */
const hints: Hint[] = [
  { icon: 'Copy3Outline', text: ETranslations.scan_scan_address_codes_to_copy_address },
  { icon: 'LinkOutline', text: ETranslations.scan_scan_walletconnect_code_to_connect_to_sites },
]

/**
 * Three hints at most: with the tutorial and off native Android. On native Android without the
 * tutorial just the one on moving closer is left.
 */
const listWalletHints = ({ showUlvoTutorial }: Scene): Hint[] => [
  ...(showUlvoTutorial
    ? [{ icon: 'QrCodeOutline', text: ETranslations.scan_show_qr_code_steps } satisfies Hint]
    : []),
  { icon: 'ZoomInOutline', text: ETranslations.scan_move_closer_if_scan_fails },
  ...(platformEnv.isNativeAndroid
    ? []
    : [{ icon: 'Shield2CheckOutline', text: ETranslations.scan_screen_blurred_for_security } satisfies Hint]),
]

/** What can be scanned, and how. */
export function ScanQrCodeModalFooter(scene: Scene) {
  const { formatMessage } = useIntl()
  return (
    <YStack gap="$3">
      {(scene.qrWalletScene ? listWalletHints(scene) : hints).map(({ icon, text }) => (
        <XStack key={text} gap="$3" alignItems="center">
          <Icon name={icon} size="$5" color="$iconSubdued" />
          <SizableText flex={1} color="$textSubdued">
            {formatMessage({ id: text })}
          </SizableText>
        </XStack>
      ))}
    </YStack>
  )
}
