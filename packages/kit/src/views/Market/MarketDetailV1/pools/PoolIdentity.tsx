/*
 * Draws a pool's logo beside its name and provider, for the table's rows and the details dialog
 * alike. Each text keeps to one line and may shrink, so a long name does not widen the row.
 */
import { Icon, Image, SizableText, XStack, YStack } from '@components/index'
import type { MarketPool } from '@shared/types/marketCoin'

/**
 * Holds nothing of any pool, so one element made at load time serves all of them.
 */
const noPicture = (
  <Image.Fallback bg="$bgDisabled">
    <Icon name="SwitchHorOutline" size="$5" color="$iconSubdued" />
  </Image.Fallback>
)

/** What a pool trades, and whose it is. */
export const PoolIdentity = ({ pool: { name, provider, logoUrl } }: { pool: MarketPool }) => (
  <XStack alignItems="center" gap="$3" flexShrink={1}>
    <Image src={logoUrl} size="$8" borderRadius="$full" fallback={noPicture} />
    <YStack flexShrink={1}>
      <SizableText size="$bodyLgMedium" numberOfLines={1} userSelect="none">
        {name}
      </SizableText>
      <SizableText size="$bodySm" color="$textSubdued" numberOfLines={1} userSelect="none">
        {provider}
      </SizableText>
    </YStack>
  </XStack>
)
