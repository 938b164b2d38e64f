/*
 * Draws a position as a card: header, profit, two groups of three figures, then the triggers and
 * buttons. It gets the same props as the table row but splits them among memoized parts, so that a
 * change of profit redraws little more than the profit line. The mark price is looked up by coin
 * inside MarkCell and doesn't pass through here.
 */
import { useIntl } from 'react-intl'
import { SizableText, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { CardFigures } from '../List/CardFigure'
import { Amount } from './Amount'
import { FundingCell, MarginCell, MarkCell, PositionActions, PriceCell, SizeCell } from './positionCells'
import { PositionRowMobileHeader } from './PositionRowMobileHeader'
import type { PositionRowProps } from './PositionRowProps'

/** A position as a card. */
export function PositionRowMobile(props: PositionRowProps) {
  // size is the bare number without a sign, used to match orders with the position; sizeInfo holds
  // the texts to show.
  const { coin, side, size, assetInfo, sizeInfo, priceInfo, otherInfo, isIsolatedMode } = props
  const { onChangeAsset, onShare, onSetTpsl, onClosePosition, onViewTpslOrders } = props
  const { isSizeViewChange, onSizeViewChange, onAdjustMargin } = props
  const { formatMessage } = useIntl()
  // The memoized parts get single strings, flags and callbacks, not otherInfo or priceInfo: those
  // objects are new for each new item, and passing them whole would redraw every part. The funding
  // text is joined here for the same reason, as two equal strings compare as equal. The price
  // cells come last in their groups because PriceCell marks itself as the last figure.
  return (
    <YStack
      role="listitem"
      aria-label={coin}
      gap="$3"
      px="$5"
      py="$4"
      borderBottomWidth={1}
      borderColor="$borderSubdued"
    >
      <PositionRowMobileHeader {...{ side, assetInfo, onChangeAsset, onShare }} />
      <XStack alignItems="baseline" justifyContent="space-between" columnGap="$3" flexWrap="wrap">
        <SizableText size="$bodyMd" color="$textSubdued" flexShrink={1}>
          {formatMessage({ id: ETranslations.perp_position_profit })}
        </SizableText>
        <XStack alignItems="baseline" gap="$2">
          <Amount size="$bodyLgMedium" color={otherInfo.profitColor}>
            {`${otherInfo.profitPlusOrMinus}$${otherInfo.profitFormatted}`}
          </Amount>
          <SizableText size="$bodyMd" color={otherInfo.profitColor} fontVariant="tabular-nums">
            {otherInfo.profitPercent}
          </SizableText>
        </XStack>
      </XStack>
      <CardFigures>
        <SizeCell onSizeViewChange={onSizeViewChange}>
          {isSizeViewChange ? sizeInfo.valueFormatted : `${sizeInfo.sizeFormatted} ${assetInfo.assetSymbol}`}
        </SizeCell>
        <MarginCell margin={otherInfo.marginFormatted} {...{ isIsolatedMode, onAdjustMargin }} />
        <PriceCell id={ETranslations.perp_position_entry_price} price={priceInfo.entryPriceFormatted} />
      </CardFigures>
      <CardFigures>
        <FundingCell
          funding={`${otherInfo.fundingSinceOpenPlusOrMinus}$${otherInfo.fundingSinceOpenFormatted}`}
          color={otherInfo.fundingSinceOpenColor}
        />
        <MarkCell coin={coin} />
        <PriceCell
          id={ETranslations.perp_position_liquidation_price}
          price={priceInfo.liquidationPriceFormatted}
        />
      </CardFigures>
      <PositionActions {...{ coin, side, size, onSetTpsl, onClosePosition, onViewTpslOrders }} />
    </YStack>
  )
}
