/*
 * Supplies the labelled figures and the action area of a position card. The cells put a translated
 * label from CardFigure over a value that is already formatted, and each is memoized on a few
 * plain props. They rely on the card to pass strings and steady callbacks, as a new object or
 * function on each render would defeat the memo.
 */
import { memo } from 'react'
import { useIntl } from 'react-intl'
import { Button, IconButton, SizableText, XStack, type ColorValue } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { CardFigure } from '../List/CardFigure'
import { Amount } from './Amount'
import { MarkPrice } from './MarkPrice'
import type { PositionRowProps } from './PositionRowProps'
import { PositionSize } from './PositionSize'
import { PositionTpsl } from './PositionTpsl'

// Parts of a card. With each new price most of them stay as they are, and aren't drawn again.

export const SizeCell = memo(function SizeCell(props: Parameters<typeof PositionSize>[0]) {
  // The size arrives as one string in children, so the memo compares it by value; nested elements
  // would be new each time.
  return (
    <CardFigure id={ETranslations.perp_position_size}>
      <PositionSize {...props} />
    </CardFigure>
  )
})

type MarginCellProps = Pick<PositionRowProps, 'isIsolatedMode' | 'onAdjustMargin'> & { margin: string }

/**
 * Takes the margin as text rather than the whole otherInfo, which is a new object with each new
 * item. The edit button appears only in isolated mode, and its hitSlop widens the small target.
 */
export const MarginCell = memo(function MarginCell({
  margin,
  isIsolatedMode,
  onAdjustMargin,
}: MarginCellProps) {
  const { formatMessage } = useIntl()
  return (
    <CardFigure id={ETranslations.perp_position_margin}>
      <XStack alignItems="center" gap="$1">
        <Amount>{margin}</Amount>
        {isIsolatedMode && (
          <IconButton
            icon="PencilOutline"
            title={formatMessage({ id: ETranslations.perp_trading_adjust_margin })}
            variant="tertiary"
            width="$5"
            height="$5"
            iconSize="$4"
            hitSlop={12}
            onPress={onAdjustMargin}
          />
        )}
      </XStack>
    </CardFigure>
  )
})

/**
 * The default stands in only for undefined, not for null. describePosition turns a null
 * liquidation price into undefined, so a position without one shows "--".
 */
export const PriceCell = memo(function PriceCell({
  id,
  price = '--',
}: {
  id: ETranslations
  price?: string
}) {
  // isLast is fixed here, so this cell belongs at the end of its CardFigures group.
  return (
    <CardFigure id={id} isLast>
      <SizableText size="$bodyMd" fontVariant="tabular-nums" numberOfLines={1}>
        {price}
      </SizableText>
    </CardFigure>
  )
})

/**
 * The text comes with its sign and dollar sign, for example "-$1.50", and the color is passed
 * separately because it can't be read from the text.
 */
export const FundingCell = memo(function FundingCell({
  funding,
  color,
}: {
  funding: string
  color: ColorValue
}) {
  return (
    <CardFigure id={ETranslations.perp_position_funding}>
      <Amount color={color}>{funding}</Amount>
    </CardFigure>
  )
})

/**
 * The coin is the only prop, so new figures for the position don't redraw this cell; new prices
 * arrive inside MarkPrice.
 */
export const MarkCell = memo(function MarkCell({ coin }: { coin: string }) {
  return (
    <CardFigure id={ETranslations.perp_position_current_price}>
      <MarkPrice coin={coin} />
    </CardFigure>
  )
})

type PositionActionsProps = Pick<
  PositionRowProps,
  'coin' | 'side' | 'size' | 'onSetTpsl' | 'onClosePosition' | 'onViewTpslOrders'
>

/**
 * Keeps the two callbacks for its buttons and hands coin, side, size and onViewTpslOrders on to
 * PositionTpsl.
 */
export const PositionActions = memo(function PositionActions({
  onSetTpsl,
  onClosePosition,
  ...props
}: PositionActionsProps) {
  const { formatMessage } = useIntl()
  // The close button always asks for 'market', while the table row offers 'limit' as well. The
  // triggers stand above the buttons and wrap below their label when the line is too narrow.
  return (
    <>
      <XStack alignItems="center" justifyContent="space-between" columnGap="$3" flexWrap="wrap">
        <SizableText size="$bodyMd" color="$textSubdued" flexShrink={1}>
          {formatMessage({ id: ETranslations.perp_tp_sl_position })}
        </SizableText>
        <PositionTpsl {...props} />
      </XStack>
      <XStack gap="$3">
        <Button size="small" flex={1} onPress={onSetTpsl}>
          {formatMessage({ id: ETranslations.perp_tp_sl })}
        </Button>
        <Button size="small" flex={1} onPress={() => onClosePosition('market')}>
          {formatMessage({ id: ETranslations.perp_close_position })}
        </Button>
      </XStack>
    </>
  )
})
