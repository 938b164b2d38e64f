import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { IconButton } from '../button/IconButton'
import { canHover } from '../hooks/canHover'
import { Stack } from '../primitives/stacks'

type CloseButtonProps = { onPress?: () => void; isHovering?: boolean }

/** Where nothing can hover, as on a phone, it always shows. */
export function CloseButton({ onPress, isHovering = false }: CloseButtonProps) {
  const intl = useIntl()
  return (
    <Stack
      position="absolute"
      top="$2"
      right="$2"
      animation="quick"
      opacity={isHovering || !canHover() ? 1 : 0}
    >
      <IconButton
        size="small"
        variant="tertiary"
        icon="CrossedSmallOutline"
        iconColor="$whiteA10"
        bg="rgba(0, 0, 0, 0.32)"
        hoverStyle={{ bg: 'rgba(0, 0, 0, 0.48)' }}
        title={intl.formatMessage({ id: ETranslations.global_close })}
        testID="banner-close-button"
        onPress={onPress}
      />
    </Stack>
  )
}
