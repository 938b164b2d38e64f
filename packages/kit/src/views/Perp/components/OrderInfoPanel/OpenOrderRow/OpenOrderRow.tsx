/*
 * Draws one open order, as a table row on wide windows or as a card on mobile. The describe
 * functions turn the raw order into labels and formatted numbers, and from these a single set of
 * cells is built, keyed by column. Both layouts pick from that set, so a change to a cell shows in
 * each. Cancelling goes through `useCancelOrder`, which gets the order, the id of its market and
 * the account it belongs to.
 */
import { memo, useMemo, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Button, SizableText, XStack, YStack } from '@components/index'
import { usePerpsMarketsAtom, type PerpsOpenOrder } from '@kit/states/jotai/contexts/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { useCancelOrder } from '../hooks/useCancelOrder'
import { CardFigure, CardFigures } from '../List/CardFigure'
import { calcCellAlign, getColumnStyle } from '../List/columnLayout'
import { Amount } from '../PositionRow/Amount'
import { describeOrderLabels, describeOrderNumbers, describeOrderStops } from './describeOpenOrder'
import { openOrderColumns } from './openOrderColumns'

type OpenOrderRowProps = {
  order: PerpsOpenOrder
  isMobile: boolean
  /** Whose order it is. */
  accountAddress: string
}

/** From which side the price has to come. */
const readDirection = (condition: string) =>
  condition.includes('above') ? '≥ ' : condition.includes('below') ? '≤ ' : ''

const Price = ({ children }: { children: string }) => (
  <SizableText size="$bodyMd" fontVariant="tabular-nums" numberOfLines={1}>
    {children}
  </SizableText>
)

/**
 * With `memo`, a new render of the list skips this row as long as its order object, layout and
 * account stay the same.
 */
export const OpenOrderRow = memo(function OpenOrderRow({
  order,
  isMobile,
  accountAddress,
}: OpenOrderRowProps) {
  const { formatMessage } = useIntl()
  // `formatMessage` is among the dependencies so that the labels are made anew when the language
  // changes.
  const labels = useMemo(() => describeOrderLabels(order, formatMessage), [order, formatMessage])
  const numbers = useMemo(() => describeOrderNumbers(order), [order])
  // Empty when the order carries no take profit or stop loss. The table then shows "--", and the
  // card leaves the figure out.
  const stops = describeOrderStops(order)
  const [markets] = usePerpsMarketsAtom()
  // Undefined while the market list doesn't hold this coin, and handed to `useCancelOrder` like
  // that.
  const assetId = markets.find(({ name }) => name === order.coin)?.assetId
  const { isLoading, cancel } = useCancelOrder({ order, assetId, accountAddress })

  // An order with an original size of 0 has no amount of its own and is shown as covering the
  // whole position. Its value becomes "--", since price times 0 would read as an order worth
  // nothing.
  const isWhole = Number(order.origSz) === 0
  // Matches "Market" as well as "Stop Market" and "Take Profit Market", but not "Stop Limit". For
  // these the price cell names the market instead of showing `limitPx`.
  const isMarket = order.orderType.endsWith('Market')
  const cancelText = formatMessage({ id: ETranslations.global_cancel })
  // Only for the cancel button's label: an order with a trigger is told apart by its trigger
  // price, the others by their limit.
  const price = order.isTrigger ? numbers.executePriceFormatted : numbers.priceFormatted
  // Typed by the column names, so a new column without a cell here fails to compile.
  const cells: Record<keyof typeof openOrderColumns, ReactNode> = {
    asset: (
      <XStack alignItems="center" gap="$2" flexShrink={1} flexWrap="wrap">
        <SizableText size="$bodyMdMedium">{labels.assetSymbol}</SizableText>
        <SizableText size="$bodyMdMedium" color={labels.typeColor}>
          {labels.type}
        </SizableText>
        <SizableText size="$bodyMd" color="$textSubdued">
          {labels.orderType}
        </SizableText>
      </XStack>
    ),
    size: isWhole ? (
      <SizableText size="$bodyMd">
        {formatMessage({ id: ETranslations.perp_order_whole_position })}
      </SizableText>
    ) : (
      <Amount>
        {numbers.sizeFormatted === numbers.origSizeFormatted
          ? numbers.sizeFormatted
          : `${numbers.sizeFormatted} / ${numbers.origSizeFormatted}`}
      </Amount>
    ),
    trigger: (
      <Price>
        {order.isTrigger
          ? `${readDirection(numbers.triggerCondition)}${numbers.executePriceFormatted}`
          : '--'}
      </Price>
    ),
    price: (
      <Price>
        {isMarket ? formatMessage({ id: ETranslations.perp_position_market }) : numbers.priceFormatted}
      </Price>
    ),
    stops: <Price>{stops || '--'}</Price>,
    value: <Amount>{isWhole ? '--' : numbers.valueFormatted}</Amount>,
    cancel: (
      <Button
        // Each row has one, and a press cancels at once.
        aria-label={`${cancelText}: ${labels.assetSymbol}, ${labels.type}, ${labels.orderType}, ${price}`}
        size="small"
        loading={isLoading}
        onPress={cancel}
      >
        {cancelText}
      </Button>
    ),
  }
  // The cells use the same columns and style helpers as the list's header, which is what keeps
  // them under their titles.
  if (!isMobile) {
    return (
      <XStack role="listitem" px="$5" gap="$2" minHeight="$12" minWidth="fit-content" alignItems="center">
        {Object.entries(openOrderColumns).map(([id, column]) => (
          <XStack key={id} justifyContent={calcCellAlign(column.align)} {...getColumnStyle(column)}>
            {cells[id as keyof typeof cells]}
          </XStack>
        ))}
      </XStack>
    )
  }
  // The card's figures in order. A plain limit order without stops gives size, value and price;
  // one with a trigger shows that price in place of the value. The price has to stay last, because
  // the card aligns it to the right edge. `as const` keeps the names literal, so that each is
  // known to have a `titleId`, which `cancel` lacks.
  const shown = [
    'size',
    order.isTrigger ? 'trigger' : 'value',
    ...(stops ? (['stops'] as const) : []),
    'price',
  ] as const
  return (
    <YStack role="listitem" gap="$3" px="$5" py="$4" borderBottomWidth={1} borderColor="$borderSubdued">
      <XStack alignItems="center" justifyContent="space-between" gap="$3" $xs={{ flexWrap: 'wrap' }}>
        {cells.asset}
        {cells.cancel}
      </XStack>
      <CardFigures>
        {shown.map((id) => (
          <CardFigure key={id} id={openOrderColumns[id].titleId} isLast={id === 'price'}>
            {cells[id]}
          </CardFigure>
        ))}
      </CardFigures>
    </YStack>
  )
})
