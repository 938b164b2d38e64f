/*
 * Shows a shortened address with a copy icon, and the whole row is one button that copies the full
 * text.
 */
import { useIntl } from 'react-intl'
import { Icon, useClipboard, XStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { ETranslations } from '@shared/locale/ETranslations'

/** The ends of an address; a press copies it whole. */
export function AddressDisplay({ address, networkId }: { address: string; networkId: string }) {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  // The label carries the whole address because the visible text is cut short. The hitSlop widens
  // the touch area upwards and downwards only, so neighbours at the sides keep theirs.
  return (
    <XStack
      role="button"
      aria-label={`${formatMessage({ id: ETranslations.global_copy_address })} ${address}`}
      alignItems="center"
      gap="$1"
      maxWidth="100%"
      hitSlop={{ top: 12, bottom: 12 }}
      onPress={() => void copyText(address)}
    >
      <Address isShort address={address} networkId={networkId} color="$text" flexShrink={1} />
      <Icon name="Copy3Outline" size="$3.5" color="$iconSubdued" />
    </XStack>
  )
}
