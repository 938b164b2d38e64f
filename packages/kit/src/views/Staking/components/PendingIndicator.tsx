/*
 * Draws a pill with a spinner, the pending label and the count; it acts as a button only if
 * onPress is given.
 */
import { useIntl } from 'react-intl'
import { SizableText, Spinner, XStack, type StackProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type PendingIndicatorProps = Omit<StackProps, 'children' | 'onPress'> & { num: number; onPress?: () => void }

/** How many payments are on their way. */
export function PendingIndicator({ num, onPress, ...props }: PendingIndicatorProps) {
  const { formatMessage } = useIntl()
  // When pressable, the touch area is at least 44 high: minHeight 32 plus a hitSlop of 6 above and
  // below. The rest props come last, so a caller's values replace the defaults before them.
  return (
    <XStack
      role={onPress ? 'button' : 'status'}
      alignItems="center"
      gap="$1.5"
      px="$2.5"
      minHeight={32}
      borderRadius="$full"
      bg="$bgInfo"
      hitSlop={onPress ? 6 : undefined}
      onPress={onPress}
      {...props}
    >
      <Spinner size="small" color="$textInfo" />
      <SizableText size="$bodyMdMedium" color="$textInfo" numberOfLines={1}>
        {`${formatMessage({ id: ETranslations.global_pending })} · ${num}`}
      </SizableText>
    </XStack>
  )
}
