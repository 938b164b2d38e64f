/*
 * Holds what surrounds the rows of the token manager: the entry above them, the view for no
 * results, the footer and the placeholders while loading. None of it keeps state. The three parts
 * that offer to add a token take the same callback, so the page alone decides what adding does.
 */
import { useIntl } from 'react-intl'
import { Button, Divider, Empty, SizableText, Skeleton, XStack, YStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { ETranslations } from '@shared/locale/ETranslations'

type AddProps = { onAddCustomToken: () => unknown }

/**
 * Shown only without a search; during one, the footer or the empty view makes the offer instead.
 */
export function ListHeaderComponent({ onAddCustomToken }: AddProps) {
  const { formatMessage } = useIntl()
  return (
    <ListItem
      icon="PlusLargeOutline"
      title={formatMessage({ id: ETranslations.manage_token_custom_token_title })}
      drillIn
      onPress={onAddCustomToken}
    />
  )
}

/**
 * Message and button text are the same as in ListFooterComponent, so the offer reads alike with
 * and without results.
 */
export function ListEmptyComponent({ onAddCustomToken }: AddProps) {
  const { formatMessage } = useIntl()
  return (
    <Empty
      icon="SearchOutline"
      title={formatMessage({ id: ETranslations.global_no_results })}
      description={formatMessage({ id: ETranslations.manage_token_empty_msg })}
      buttonProps={{
        children: formatMessage({ id: ETranslations.manage_token_custom_token_button }),
        onPress: onAddCustomToken,
      }}
    />
  )
}

/** Beneath the results of a search, which may lack the token that was meant, and where a network stays silent. */
export function ListFooterComponent({ onAddCustomToken }: AddProps) {
  const { formatMessage } = useIntl()
  return (
    <>
      <Divider my="$4" />
      <YStack alignItems="center" gap="$4" px="$5" pb="$5">
        <SizableText size="$bodyMd" color="$textSubdued">
          {formatMessage({ id: ETranslations.manage_token_empty_msg })}
        </SizableText>
        <Button onPress={onAddCustomToken}>
          {formatMessage({ id: ETranslations.manage_token_custom_token_button })}
        </Button>
      </YStack>
    </>
  )
}

/**
 * The numbers serve only as keys. Five rows stand in for a list whose length isn't known yet.
 */
const rows = [0, 1, 2, 3, 4]

export const SkeletonList = () => (
  <YStack aria-busy px="$5">
    {rows.map((row) => (
      <XStack key={row} alignItems="center" gap="$3" py="$2">
        <Skeleton width="$10" height="$10" borderRadius="$full" />
        <YStack>
          <Skeleton.BodyLg />
          <Skeleton.BodyMd />
        </YStack>
      </XStack>
    ))}
  </YStack>
)
