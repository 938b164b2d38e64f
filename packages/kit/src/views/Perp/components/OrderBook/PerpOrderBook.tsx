/*
 * Draws the book of the active market: asks above, the current price in the middle, bids below.
 * The price decides which steps are on offer, the choice saved for the coin picks one of them, and
 * the raw levels are grouped by it. Until there are rows, a placeholder stands in. Input flows the
 * other way: a pressed price goes into the trading form, and a newly chosen step into the saved
 * options, from which the next render takes it.
 */
import { useCallback, useMemo } from 'react'
import { useIntl } from 'react-intl'
import { usePerpsActiveAssetAtom } from '@background/states/atoms'
import { Icon, SizableText, Skeleton, XStack, YStack } from '@components/index'
import { useOrderBookTickOptionsAtom, useTradingFormAtom } from '@kit/states/jotai/contexts/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { groupDigits } from '@shared/numbers/groupDigits'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writePercent } from '@shared/numbers/writePercent'
import { useIsPriceLive } from '../../hooks/useIsPriceLive'
import { useIsPriceLost } from '../../hooks/useIsPriceLost'
import { useL2Book } from '../../hooks/useL2Book'
import { useTradingPrice } from '../../hooks/useTradingPrice'
import { BookSide, ROW_HEIGHT } from './BookSide'
import { buildBookRows } from './buildBookRows'
import { findTick, listTicks } from './listTicks'
import { getMidPrice } from './tickRounding'
import { TickSelect } from './TickSelect'

type PerpOrderBookProps = {
  /** `narrow` stands beside the form: a press on a price there writes it into a limit order. */
  layout?: 'narrow' | 'full'
  /** Rows of each side. */
  levels?: number
}

/**
 * Shared by the drawn middle and the placeholder's height, so the two change together.
 */
const MIDDLE_HEIGHT = 40
/** Around the rows. */
const REST_HEIGHT = 60

function Headings({ coin, isNarrow }: { coin: string; isNarrow: boolean }) {
  const { formatMessage } = useIntl()
  // The narrow rows show no running total, so its heading is left out there too.
  const ids = [
    ETranslations.perp_orderbook_price,
    ETranslations.perp_orderbook_size,
    ...(isNarrow ? [] : [ETranslations.perp_orderbook_total]),
  ]
  return (
    <XStack height={ROW_HEIGHT} alignItems="center" justifyContent="space-between" gap="$2">
      {ids.map((id, at) => (
        <SizableText
          key={id}
          size="$bodyXs"
          color="$textSubdued"
          numberOfLines={1}
          flex={isNarrow ? undefined : 1}
          textAlign={at === 0 ? 'left' : 'right'}
        >
          {at === 0 ? formatMessage({ id }) : `${formatMessage({ id })} (${coin})`}
        </SizableText>
      ))}
    </XStack>
  )
}

/** Holds the place of the book, or says why there is none. */
function NoBook({ levels, hasAnswer }: { levels: number; hasAnswer: boolean }) {
  const { formatMessage } = useIntl()
  const isLost = useIsPriceLost()
  // Reserves the place of a full book: with ten levels, 2 × 10 × 22 + 40 + 60 = 540.
  const height = 2 * levels * ROW_HEIGHT + MIDDLE_HEIGHT + REST_HEIGHT
  // Still waiting: the connection is not lost and no book has come yet.
  if (!isLost && !hasAnswer) return <Skeleton height={height} />
  const text = hasAnswer
    ? ETranslations.perp_orderbook_empty_msg
    : ETranslations.perp_orderbook_no_connection_msg
  return (
    <YStack height={height} gap="$2" alignItems="center" justifyContent="center">
      {isLost && <Icon name="CloudOffOutline" size="$6" color="$iconSubdued" />}
      <SizableText size="$bodySm" color="$textSubdued" textAlign="center">
        {formatMessage({ id: text })}
      </SizableText>
    </YStack>
  )
}

/** What the coin costs now, between those who sell and those who buy. */
function Middle({ price }: { price: string }) {
  const { formatMessage } = useIntl()
  const isLost = useIsPriceLost()
  return (
    <XStack height={MIDDLE_HEIGHT} alignItems="center" justifyContent="space-between" gap="$2">
      <SizableText size="$headingMd" fontVariant="tabular-nums" numberOfLines={1}>
        {groupDigits(price)}
      </SizableText>
      {isLost && (
        <XStack alignItems="center" gap="$1">
          <Icon name="CloudOffOutline" size="$4" color="$iconSubdued" />
          <SizableText size="$bodySm" color="$textSubdued" numberOfLines={1}>
            {formatMessage({ id: ETranslations.perp_offline })}
          </SizableText>
        </XStack>
      )}
    </XStack>
  )
}

/** What others want to buy and sell the shown market's coin for. */
export function PerpOrderBook({ layout = 'full', levels = 10 }: PerpOrderBookProps) {
  const { formatMessage } = useIntl()
  const isNarrow = layout === 'narrow'
  const isLive = useIsPriceLive()
  const { l2Book, getBestBid, getBestAsk, getSpreadPercent } = useL2Book()
  const [{ coin, universe }] = usePerpsActiveAssetAtom()
  const szDecimals = universe?.szDecimals ?? 0

  // When this price can't be used, the best bid and ask stand in. A missing one is passed on as 0,
  // because getMidPrice throws on null but takes 0 for an empty side; with both missing the price
  // is '0'.
  const { midPrice, isValid } = useTradingPrice()
  // The middle of a grouped book is off.
  const price = midPrice && isValid ? midPrice : getMidPrice(getBestBid() ?? 0, getBestAsk() ?? 0)
  const [tickOptions, setTickOptions] = useOrderBookTickOptionsAtom()
  const ticks = listTicks({ price, szDecimals })
  const tick = findTick(ticks, tickOptions[coin])
  // Text, because the ticks are built anew on each render: a BigNumber among the dependencies
  // would never compare equal, and the rows would be built again every time.
  const step = tick.size.toFixed()
  const rows = useMemo(
    () => l2Book && buildBookRows({ ...l2Book, tick: step, count: levels, szDecimals }),
    [l2Book, step, levels, szDecimals],
  )

  const [{ type }, setForm] = useTradingFormAtom()
  // Kept stable, since the memoised rows take it as a prop and would otherwise all be drawn again.
  // The conversion drops the zeros that pad a row's price, so '1.20' is entered as '1.2'.
  const takePrice = useCallback(
    (taken: string) => setForm((form) => ({ ...form, price: toDecimal(taken).toFixed() })),
    [setForm],
  )

  // The longer side sets the height of both, so the middle keeps its place when one side has fewer
  // levels.
  const count = rows ? Math.max(rows.bidRows.length, rows.askRows.length) : 0
  // `rows` is null while `l2Book` is null, which counts as no answer yet. A book without levels
  // has answered, and is called empty.
  if (!rows || count === 0) return <NoBook levels={levels} hasAnswer={rows !== null} />
  // A price can be pressed only beside the form, while prices are live and the order is a limit
  // order. Otherwise the rows get no handler.
  const look = {
    isNarrow,
    count,
    onPressPrice: isNarrow && isLive && type === 'limit' ? takePrice : undefined,
  }
  // Stands above the book in the full layout and below it in the narrow one. The choice is saved
  // under the coin, so other markets keep theirs.
  const select = (
    <TickSelect
      ticks={ticks}
      tick={tick}
      onChange={({ options }) => setTickOptions((known) => ({ ...known, [coin]: options }))}
    />
  )
  // findTick returns an element of `ticks`, so comparing by identity tells whether the finest step
  // is in use. With a coarser one the spread is left out.
  const spread = tick === ticks[0] ? getSpreadPercent() : null
  return (
    <YStack gap="$1">
      {!isNarrow && (
        <XStack alignItems="center" justifyContent="space-between" gap="$2">
          <SizableText size="$bodySm" color="$textSubdued" fontVariant="tabular-nums">
            {spread !== null &&
              `${formatMessage({ id: ETranslations.perp_orderbook_spread })} ${writePercent(spread.toFixed(3))}`}
          </SizableText>
          {select}
        </XStack>
      )}
      <Headings coin={coin} isNarrow={isNarrow} />
      <YStack opacity={isLive ? 1 : 0.5}>
        <BookSide side="ask" rows={rows.askRows} {...look} />
        <Middle price={price} />
        <BookSide side="bid" rows={rows.bidRows} {...look} />
      </YStack>
      {isNarrow && select}
    </YStack>
  )
}
