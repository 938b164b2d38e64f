/*
 * Turns one fill from the exchange into a history row: coin and direction make the title, the
 * closed profit makes the result, and price, size and fee are the figures beneath. The fill's
 * fields go through the shared formatters first, and `HistoryRow` gets finished elements to lay
 * out. Nothing is loaded or kept here.
 */
import type { UserFillsResponse } from '@nktkas/hyperliquid/api/info'
import { useIntl } from 'react-intl'
import { SizableText, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import { describeGain, writeGain } from '../OrderInfoPanel/describeGain'
import { formatPrice } from '../OrderInfoPanel/formatPrice'
import { Amount } from '../OrderInfoPanel/PositionRow/Amount'
import { HistoryRow } from './HistoryRow'

/**
 * One element of the library's response, so the type follows the library.
 */
export type Trade = UserFillsResponse[number]

/** By the exchange's names of them. */
const directions = new Map<string, ETranslations>([
  ['Open Long', ETranslations.perp_trade_open_long],
  ['Open Short', ETranslations.perp_trade_open_short],
  ['Close Long', ETranslations.perp_order_close_long],
  ['Close Short', ETranslations.perp_order_close_short],
  ['Long > Short', ETranslations.perp_trade_long_to_short],
  ['Short > Long', ETranslations.perp_trade_short_to_long],
])

/**
 * A direction that the map doesn't know is shown in the exchange's own words, so a new one still
 * leaves the row readable.
 */
export function TradeRow({ trade, isMobile }: { trade: Trade; isMobile: boolean }) {
  const { formatMessage } = useIntl()
  // The colour follows `side`, where 'B' is a buy, and not the direction: 'Close Short' buys and
  // is green, 'Close Long' sells and is red.
  const { coin, dir, side, px, sz, fee, closedPnl, time, liquidation } = trade
  const directionId = directions.get(dir)
  const gain = describeGain(closedPnl)
  // Compared as a number, since zero may be written '0' or '0.0'. The profit decides and not the
  // direction: '0.0' leaves the result out, '-3.2' shows it in the colour of `gain`.
  const isClosing = !toDecimal(closedPnl).isZero()
  return (
    <HistoryRow
      isMobile={isMobile}
      time={time}
      title={
        <XStack gap="$2" flexWrap="wrap">
          <SizableText size="$bodyMdMedium">{coin}</SizableText>
          <SizableText size="$bodyMdMedium" color={side === 'B' ? '$green11' : '$red11'}>
            {directionId ? formatMessage({ id: directionId }) : dir}
          </SizableText>
          {liquidation && (
            <SizableText size="$bodyMd" color="$textCaution">
              {formatMessage({ id: ETranslations.perp_trade_liquidated })}
            </SizableText>
          )}
        </XStack>
      }
      result={
        isClosing ? (
          <Amount size="$bodyMdMedium" color={gain.color}>
            {writeGain(gain)}
          </Amount>
        ) : undefined
      }
      resultTitleId={ETranslations.perp_trade_profit}
      figures={[
        {
          titleId: ETranslations.perp_orderbook_price,
          value: (
            <SizableText size="$bodyMd" fontVariant="tabular-nums" numberOfLines={1}>
              {formatPrice(px)}
            </SizableText>
          ),
        },
        { titleId: ETranslations.perp_position_size, value: <Amount>{formatWholeAmount(sz)}</Amount> },
        {
          titleId: ETranslations.perp_order_fee,
          value: (
            <Amount>{numberFormat(fee, { formatter: 'value', formatterOptions: { currency: '$' } })}</Amount>
          ),
        },
      ]}
    />
  )
}
