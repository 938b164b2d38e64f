/*
 * Shows the yearly rate of an asset in the best wording at hand: a highlighted text, else a normal
 * one, else a struck-out former one, else the bare number with its unit. The first that exists
 * ends the search, and a former rate is added only beneath a highlighted one.
 */
import { SizableText, XStack, YStack, type SizableTextProps } from '@components/index'
import { groupDigits } from '@shared/numbers/groupDigits'
import type { EarnRate } from '@shared/types/earn'
import type { EarnTextRecord } from '@shared/types/earnText'
import { EarnIcon } from '../../Staking/components/EarnIcon'
import { EarnText } from '../../Staking/components/EarnText'

type AprTextProps = Pick<SizableTextProps, 'size' | 'textAlign'> & { asset: EarnRate }

const Former = ({ text, size }: { text: EarnTextRecord; size?: SizableTextProps['size'] }) => (
  <EarnText
    text={text}
    size={size}
    color="$textSubdued"
    textDecorationLine="line-through"
    numberOfLines={1}
  />
)

/** What a deposit brings in a year, as the server words it. */
export function AprText({ asset, size = '$bodyLgMedium', textAlign = 'right' }: AprTextProps) {
  // These defaults stand in for undefined only; a null would pass through.
  const { aprInfo = {}, aprWithoutFee, rewardUnit = 'APR' } = asset
  const { highlight, normal, deprecated } = aprInfo
  const look = { size, textAlign, numberOfLines: 1, fontVariant: 'tabular-nums' } as const
  if (highlight) {
    // Only "right" aligns to the end; any other alignment starts at the left.
    return (
      <YStack alignItems={textAlign === 'right' ? 'flex-end' : 'flex-start'} minWidth={0}>
        <XStack alignItems="center" gap="$1" minWidth={0}>
          <EarnIcon icon={highlight.icon} size="$4" color="$textSuccess" />
          <EarnText text={highlight} color="$textSuccess" {...look} />
        </XStack>
        {deprecated && <Former text={deprecated} size="$bodySm" />}
      </YStack>
    )
  }
  if (normal) return <EarnText text={normal} color="$text" {...look} />
  if (deprecated) return <Former text={deprecated} size={size} />
  // Without a `rewardUnit`, a rate of 5 reads "5 APR".
  return <SizableText {...look}>{`${groupDigits(aprWithoutFee)} ${rewardUnit}`}</SizableText>
}
