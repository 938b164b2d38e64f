/*
 * Draws one market of the selector, as a line of fixed columns on wide screens or as two stacked
 * blocks on a phone's page. The row puts TokenSelectorRowProvider around its content, and the
 * cells take the market and its figures from that context instead of from props. Figure decides
 * for the cells what stands there: a skeleton while loading, dashes without a price, otherwise the
 * formatted value. The row itself is memoized and knows nothing of the figures, so their updates
 * go past it straight to the cells.
 */
import { memo, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import {
  Badge,
  listItemPressStyle,
  SizableText,
  Skeleton,
  XStack,
  YStack,
  type SizableTextProps,
} from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { groupDigits } from '@shared/numbers/groupDigits'
import { numberFormat } from '@shared/numbers/numberFormat'
import { writePercent } from '@shared/numbers/writePercent'
import { getTokenPriceChangeStyle } from '@shared/tokens/getTokenPriceChangeStyle'
import { PerpTokenImage } from '../PerpTokenImage'
import { columnWidths } from './TokenListHeader'
import { TokenSelectorRowProvider, useTokenSelectorRow, type SelectorToken } from './TokenSelectorRowProvider'

const formatLarge = (value: string | number) => numberFormat(value, { formatter: 'marketCap' })
/**
 * Colour and sign setting come from the same number as the text, so the three agree. Both layouts
 * use it for the 24h change.
 */
const describeChange = (priceChange: number) => {
  const { changeColor: color, showPlusMinusSigns } = getTokenPriceChangeStyle({ priceChange })
  const formatterOptions = { showPlusMinusSigns }
  return { color, text: numberFormat(priceChange, { formatter: 'priceChange', formatterOptions }) }
}

/** A figure of the row's market; offline there may be none. */
function Figure({ skeletonWidth = '80%', ...props }: SizableTextProps & { skeletonWidth?: number | '80%' }) {
  // The order of the checks matters: loading comes first, so dashes appear only once waiting is
  // over. Without a price the last spread replaces both the caller's colour and its children, and
  // therefore has to stay behind the props.
  const { isLoading, hasPrice } = useTokenSelectorRow()
  if (isLoading) return <Skeleton width={skeletonWidth} height={16} />
  return (
    <SizableText
      size="$bodyMd"
      fontVariant="tabular-nums"
      numberOfLines={1}
      userSelect="none"
      {...props}
      {...(!hasPrice && { color: '$textSubdued', children: '--' })}
    />
  )
}

/**
 * The figures make the surrounding row content render again, but these two plain values stay
 * equal, so memo skips the name and its badge.
 */
const Name = memo(function Name({ name, maxLeverage }: Pick<SelectorToken, 'name' | 'maxLeverage'>) {
  return (
    <XStack alignItems="center" gap="$2" minWidth={0}>
      <SizableText size="$bodyLgMedium" numberOfLines={1} flexShrink={1} userSelect="none">
        {name}
      </SizableText>
      <Badge badgeSize="sm" flexShrink={0}>{`${maxLeverage}x`}</Badge>
    </XStack>
  )
})

/**
 * A fixed width that can't shrink keeps the cell under its header, which takes its width from the
 * same columnWidths.
 */
const Cell = ({ width, children }: { width: number; children: ReactNode }) => (
  <XStack width={width} pr="$2" alignItems="center" flexShrink={0}>
    {children}
  </XStack>
)

/**
 * Needs a TokenSelectorRowProvider above it, or useTokenSelectorRow throws.
 */
export function Token24hChangeCellDesktop() {
  const { change24h, change24hPercent } = useTokenSelectorRow().assetCtx
  // The percentage alone sets the colour of the whole cell, the absolute change included.
  const { color, text } = describeChange(change24hPercent)
  return (
    <Cell width={columnWidths.change24hPercent}>
      <Figure color={color}>{`${groupDigits(change24h)} / ${text}`}</Figure>
    </Cell>
  )
}

function DesktopRow() {
  const { token, assetCtx } = useTokenSelectorRow()
  // The funding rate is a fraction and is multiplied by 100 before it is written: 0.0001 becomes
  // "0.0100". Open interest is counted in coins and is shown as worth, so 20 coins at a mark price
  // of 50 are formatted as 1000.
  const { markPrice, fundingRate, volume24h, openInterest } = assetCtx
  return (
    <>
      <Cell width={columnWidths.name}>
        <PerpTokenImage coin={token.name} size="$6" />
        <XStack width="$2" />
        <Name name={token.name} maxLeverage={token.maxLeverage} />
      </Cell>
      <Cell width={columnWidths.markPrice}>
        <Figure>{groupDigits(markPrice)}</Figure>
      </Cell>
      <Token24hChangeCellDesktop />
      <Cell width={columnWidths.fundingRate}>
        <Figure>{writePercent((Number(fundingRate) * 100).toFixed(4))}</Figure>
      </Cell>
      <Cell width={columnWidths.volume24h}>
        <Figure>{formatLarge(volume24h)}</Figure>
      </Cell>
      <Cell width={columnWidths.openInterest}>
        <Figure>{formatLarge(Number(openInterest) * Number(markPrice))}</Figure>
      </Cell>
    </>
  )
}

/**
 * The skeletons get widths in pixels here, because the right-hand block is as wide as its content
 * and a percentage would have nothing firm to refer to.
 */
function MobileRow() {
  const { formatMessage } = useIntl()
  const { token, assetCtx } = useTokenSelectorRow()
  const { markPrice, change24hPercent, volume24h } = assetCtx
  const { color, text } = describeChange(change24hPercent)
  return (
    <>
      <PerpTokenImage coin={token.name} />
      <YStack flex={1} minWidth={0}>
        <Name name={token.name} maxLeverage={token.maxLeverage} />
        <Figure size="$bodySm" color="$textSubdued" skeletonWidth={56}>
          {`${formatMessage({ id: ETranslations.perp_token_selector_volume })} ${formatLarge(volume24h)}`}
        </Figure>
      </YStack>
      <YStack alignItems="flex-end" flexShrink={0}>
        <Figure size="$bodyLgMedium" skeletonWidth={72}>
          {groupDigits(markPrice)}
        </Figure>
        <Figure size="$bodySm" color={color} skeletonWidth={48}>
          {text}
        </Figure>
      </YStack>
    </>
  )
}

type PerpTokenSelectorRowProps = {
  token: SelectorToken
  /**
   * Receives the token's name, which TokenList uses as the coin to activate. Pass a stable
   * function, or memo can't hold the row back.
   */
  onPress: (coin: string) => void
  /** On a phone's page. */
  isOnModal?: boolean
  /**
   * Ends the skeletons: a market without a price then shows dashes instead of waiting for figures.
   */
  isOffline?: boolean
}

/** A market to choose. It is drawn again only when its own figures change. */
export const PerpTokenSelectorRow = memo(function PerpTokenSelectorRow({
  token,
  onPress,
  isOnModal = false,
  isOffline = false,
}: PerpTokenSelectorRowProps) {
  // The content is created here, above the provider's own subscription. New figures therefore
  // reach the components that read the context, while the pressable box around them isn't rendered
  // again. Its height of 60 or 48 is repeated as the estimated item size in TokenList, so change
  // both together.
  return (
    <TokenSelectorRowProvider token={token} isOffline={isOffline}>
      <XStack
        role="button"
        alignItems="center"
        height={isOnModal ? 60 : 48}
        {...(isOnModal ? { px: '$3', mx: '$2', gap: '$3' } : { px: '$2.5' })}
        borderRadius="$3"
        {...listItemPressStyle}
        onPress={() => onPress(token.name)}
      >
        {isOnModal ? <MobileRow /> : <DesktopRow />}
      </XStack>
    </TokenSelectorRowProvider>
  )
})
