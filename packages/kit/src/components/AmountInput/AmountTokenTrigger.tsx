import { useId } from 'react'
import { useIntl } from 'react-intl'
import { Icon, listItemPressStyle, SizableText, Skeleton, Stack, XStack, YStack } from '@components/index'
import { NameAvatar } from '@kit/components/LetterAvatar/NameAvatar'
import { NamesakeContract } from '@kit/components/Token/NamesakeContract'
import { Token } from '@kit/components/Token/Token'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { TokenIdentity } from '@shared/tokens/knownTokens'

export type AmountTokenTriggerProps = {
  selectedTokenImageUri?: string
  selectedTokenSymbol?: string
  /** What the token is: its picture goes by that, not by its name. */
  selectedToken?: Pick<TokenIdentity, 'networkId' | 'address' | 'isNative'>
  selectedNetworkImageUri?: string
  selectedNetworkName?: string
  isCustomNetwork?: boolean
  loading?: boolean
  disabled?: boolean
  /** Id of the token's name. */
  nameId?: string
  /** Id of the text that tells what the token is for. */
  'aria-labelledby'?: string
  /** Without it there is nothing to choose. */
  onPress?: () => unknown
}

/** Shows which token the amount is of. */
export function AmountTokenTrigger({
  selectedTokenImageUri,
  selectedTokenSymbol = '',
  selectedToken,
  selectedNetworkImageUri,
  selectedNetworkName,
  isCustomNetwork = false,
  loading = false,
  disabled = false,
  nameId,
  'aria-labelledby': labelId,
  onPress,
}: AmountTokenTriggerProps) {
  const { formatMessage } = useIntl()
  const pictureId = useId()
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
      aria-labelledby={onPress && labelId && `${labelId} ${nameId} ${pictureId}`}
      alignItems="center"
      gap="$2"
      flexShrink={0}
      minHeight={44}
      maxWidth={selectedTokenSymbol ? 'calc(min(100%, 160px))' : '100%'}
      borderRadius="$2"
      userSelect="none"
      {...(onPress && !disabled && listItemPressStyle)}
      onPress={onPress}
      disabled={onPress && disabled}
    >
      <Stack id={pictureId}>
        <Token
          size="md"
          tokenImageUri={selectedTokenImageUri}
          symbol={selectedTokenSymbol}
          tokenAddress={selectedToken?.address}
          isNative={selectedToken?.isNative}
          networkId={selectedToken?.networkId}
          networkImageUri={selectedNetworkImageUri}
          showNetworkIcon={!isCustomNetwork}
          isNetworkNamed
        />
        {isCustomNetwork && selectedNetworkName && (
          <Stack position="absolute" right={-4} bottom={-2} borderRadius="$full" bg="$bgApp" p="$0.5">
            <NameAvatar name={selectedNetworkName} size="$4" />
          </Stack>
        )}
      </Stack>
      <YStack id={nameId} flexShrink={1} minWidth={0}>
        <SizableText size="$bodyLgMedium" numberOfLines={1}>
          {cleanTokenSymbol(selectedTokenSymbol) || formatMessage({ id: ETranslations.token_selector_title })}
        </SizableText>
        <NamesakeContract size="$bodySm" token={{ ...selectedToken, symbol: selectedTokenSymbol }} />
      </YStack>
      {onPress && !disabled && <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" />}
    </XStack>
  )
}
