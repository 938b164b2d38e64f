/*
 * Draws a popover's title as a heading with a close button beside it. The button shows only an
 * icon, so its name comes from the translations, and the header must stand under an intl provider,
 * as useIntl throws without one.
 */
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { IconButton } from '../button/IconButton'
import { SizableText } from '../primitives/SizableText'
import { XStack } from '../primitives/stacks'

type PopoverHeaderProps = { title: string; onClose: () => void }

export function PopoverHeader({ title, onClose }: PopoverHeaderProps) {
  const intl = useIntl()
  return (
    <XStack alignItems="center" gap="$3" pl="$5" pr="$3" pt="$2" pb="$2" $gtMd={{ pt: '$3' }}>
      <SizableText role="heading" aria-level={2} size="$headingLg" flex={1} $gtMd={{ fontSize: 16 }}>
        {title}
      </SizableText>
      <IconButton
        icon="CrossedSmallOutline"
        title={intl.formatMessage({ id: ETranslations.global_close })}
        variant="tertiary"
        onPress={onClose}
      />
    </XStack>
  )
}
