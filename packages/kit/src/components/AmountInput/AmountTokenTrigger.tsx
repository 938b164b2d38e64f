import { useIntl } from 'react-intl'
import { Icon, listItemPressStyle, SizableText, Skeleton, Stack, XStack } from '@components/index'
import { NameAvatar } from '@kit/components/LetterAvatar/NameAvatar'
import { Token } from '@kit/components/Token/Token'
import { ETranslations } from '@shared/locale/ETranslations'

export type AmountTokenTriggerProps = {
  selectedTokenImageUri?: string
  selectedTokenSymbol?: string
  selectedNetworkImageUri?: string
  selectedNetworkName?: string
  isCustomNetwork?: boolean
  loading?: boolean
  disabled?: boolean
  /** Without it there is nothing to choose. */
  onPress?: () => unknown
}

/** Shows which token the amount is of. */
export function AmountTokenTrigger({
  selectedTokenImageUri,
  selectedTokenSymbol,
  selectedNetworkImageUri,
  selectedNetworkName,
  isCustomNetwork = false,
  loading = false,
  disabled = false,
  onPress,
}: AmountTokenTriggerProps) {
  const { formatMessage } = useIntl()
  if (loading) {
    return (
      <XStack alignItems="center" gap="$2" minHeight={44}>
        <Skeleton width="$8" height="$8" borderRadius="$full" />
        <Skeleton width="$12" height="$5" />
      </XStack>
    )
  }
  return (
    <XStack
      role={onPress && 'button'}
      aria-haspopup={onPress && 'dialog'}
      alignItems="center"
      gap="$2"
      flexShrink={0}
      minHeight={44}
      maxWidth={selectedTokenSymbol ? '$40' : undefined}
      borderRadius="$2"
      userSelect="none"
      {...(onPress && !disabled && listItemPressStyle)}
      onPress={onPress}
      disabled={onPress && disabled}
    >
      <Stack>
        <Token
          size="md"
          tokenImageUri={selectedTokenImageUri}
          symbol={selectedTokenSymbol}
          networkImageUri={selectedNetworkImageUri}
        />
        {isCustomNetwork && selectedNetworkName && (
          <Stack position="absolute" right={-4} bottom={-2} borderRadius="$full" bg="$bgApp" p="$0.5">
            <NameAvatar name={selectedNetworkName} size="$4" />
          </Stack>
        )}
      </Stack>
      <SizableText size="$bodyLgMedium" numberOfLines={1} flexShrink={1}>
        {selectedTokenSymbol || formatMessage({ id: ETranslations.token_selector_title })}
      </SizableText>
      {onPress && !disabled && <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" />}
    </XStack>
  )
}
