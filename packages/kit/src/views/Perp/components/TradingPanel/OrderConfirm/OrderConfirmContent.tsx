/*
 * Shows a drafted order once more with its costs and sends it on a press. The order comes in as a
 * prop and stays as it is, while `measureOrder` works out the figures anew at each render from the
 * current market. Rows and `send` read the same figures, so the price handed to `confirm` belongs
 * to the costs on screen. When the account, the coin or the price no longer fits, the figures are
 * gone and the button is disabled.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import {
  Alert,
  Button,
  DescriptionList,
  SizableText,
  useDialogInstance,
  XStack,
  YStack,
} from '@components/index'
import { useIsSettled } from '@kit/hooks/useIsSettled'
import { useIsPriceLive } from '@kit/views/Perp/hooks/useIsPriceLive'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatLocalNumber } from '@shared/numbers/formatLocalNumber'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writePercent } from '@shared/numbers/writePercent'
import { findOrderTriggerProblem, type OrderDraft } from '../order/draftOrder'
import { measureOrder } from '../order/measureOrder'
import { useOrderConfirm } from '../order/useOrderConfirm'
import { useOrderMarket } from '../order/useOrderMarket'
import { getTradingSideTextColor, GetTradingButtonStyleProps } from '../sideColors'
import { TpslNotice } from '../TpslNotice'

/** All digits, and of cents both. */
const writePrice = (price: string) => {
  // '0.5' has one decimal and is written with two, as cents are; '0.1234' keeps its four and
  // '65000' has none. The 0 steps in when no count comes back.
  const digits = toDecimal(price).decimalPlaces() ?? 0
  return `$${formatLocalNumber(price, { digits: digits === 1 ? 2 : digits }).value}`
}
/**
 * Takes whatever has `toFixed`, so the figures reach the formatter as plain digits.
 */
const writeMoney = (amount: { toFixed: () => string }) =>
  numberFormat(amount.toFixed(), { formatter: 'value', formatterOptions: { currency: '$' } })

/** The order stands still; what it costs follows the price until it is confirmed, and goes out as it stands there. */
export function OrderConfirmContent({ order }: { order: OrderDraft }) {
  const { formatMessage } = useIntl()
  const dialog = useDialogInstance()
  const current = useOrderMarket()
  const isLive = useIsPriceLive()
  const isSettled = useIsSettled()
  const { confirm, isSending } = useOrderConfirm()
  const { side, type, size, coin, limitPrice, tpTriggerPx, slTriggerPx } = order
  // `textColor` is taken out because the rest is spread onto the button, whose label is an element
  // of its own and needs the colour itself.
  const { textColor, ...look } = GetTradingButtonStyleProps(side)

  // The account or the market may have changed behind the dialog.
  const isSame = current?.accountAddress === order.accountAddress && current.coin === coin
  // Everything that depends on the price hangs on this. Without a market both `figures` and
  // `triggerProblem` are undefined, so an order drafted for one account can't be sent from
  // another.
  const market = isSame && current.midPrice.gt(0) ? current : undefined
  const figures = market && measureOrder(order, market)
  // Checked again here, because the price goes on moving while the dialog is open and can make a
  // problem of a trigger that had none at the press.
  const triggerProblem = market && findOrderTriggerProblem(order, market)
  const sideName = formatMessage({ id: side === 'long' ? ETranslations.perp_long : ETranslations.perp_short })

  // Needs both the amount and the rate. The rate is a fraction: 0.00045 times 100 is written as
  // 0.045 percent. With a limit price the amount is given as the most it may be.
  const describeFee = () => {
    if (!figures?.fee || !figures.feeRate) return '--'
    const amount = writeMoney(figures.fee)
    const percent = writePercent(toDecimal(figures.feeRate).times(100).toFixed())
    return `${limitPrice ? formatMessage({ id: ETranslations.perp_up_to }, { amount }) : amount} (${percent})`
  }
  // The title is also React's key below, so each may stand here once. Size, take profit and stop
  // loss come from the order and show even without a market; the others fall back to dashes, to
  // 'N/A' for the liquidation price, or to nothing for the leverage.
  const rows: [ETranslations, ReactNode][] = [
    [ETranslations.perp_position_size, `${formatWholeAmount(size)} ${coin}`],
    [ETranslations.perp_order_value, figures ? writeMoney(figures.value) : '--'],
    [ETranslations.perp_worst_price, figures ? writePrice(figures.worstPrice) : '--'],
    [
      ETranslations.perp_leverage,
      market &&
        `${market.leverage.value}x · ${formatMessage({
          id:
            market.leverage.type === 'cross'
              ? ETranslations.perp_trade_cross
              : ETranslations.perp_trade_isolated,
        })}`,
    ],
    [ETranslations.perp_position_margin, figures ? writeMoney(figures.margin) : '--'],
    [ETranslations.perp_order_fee, describeFee()],
    [ETranslations.perp_take_profit, tpTriggerPx ? writePrice(tpTriggerPx) : '--'],
    [ETranslations.perp_stop_loss, slTriggerPx ? writePrice(slTriggerPx) : '--'],
    [
      ETranslations.perp_position_liquidation_price,
      figures?.liquidationPrice
        ? numberFormat(figures.liquidationPrice.toFixed(), {
            formatter: 'price',
            formatterOptions: { currency: '$' },
          })
        : 'N/A',
    ],
  ]
  // Uses the figures of the render in which the button was pressed. The dialog closes after
  // `confirm` has come through; if that throws, `close` isn't reached and the order stays on
  // screen.
  const send = async () => {
    if (!figures) return
    await confirm(order, figures.price.toFixed())
    await dialog.close()
  }
  // The button needs figures, live prices, `isSettled` and no trigger problem, all at once.
  // Without live prices it says that it waits for the connection instead of naming the side.
  return (
    <YStack gap="$5">
      <XStack alignItems="baseline" gap="$2">
        <SizableText size="$headingLg" color={getTradingSideTextColor(side)}>
          {sideName}
        </SizableText>
        <SizableText size="$headingLg">{coin}</SizableText>
        <SizableText size="$bodyMd" color="$textSubdued">
          {formatMessage({
            id: type === 'limit' ? ETranslations.perp_trade_limit : ETranslations.perp_trade_market,
          })}
        </SizableText>
      </XStack>
      <DescriptionList gap="$3">
        {rows.map(([name, value]) => (
          <DescriptionList.Item key={name}>
            <DescriptionList.Item.Key>{formatMessage({ id: name })}</DescriptionList.Item.Key>
            <DescriptionList.Item.Value textProps={{ fontVariant: 'tabular-nums' }}>
              {value}
            </DescriptionList.Item.Value>
          </DescriptionList.Item>
        ))}
      </DescriptionList>
      {(tpTriggerPx || slTriggerPx) && (
        <TpslNotice isLimit={type === 'limit'} hasStop={Boolean(slTriggerPx)} />
      )}
      {triggerProblem && (
        <Alert
          type="critical"
          title={formatMessage({ id: ETranslations.perp_invaild_tp_sl })}
          description={formatMessage({ id: triggerProblem })}
        />
      )}
      <Button
        size="large"
        {...look}
        childrenAsText={false}
        disabled={!figures || !isLive || !isSettled || Boolean(triggerProblem)}
        loading={isSending}
        onPress={send}
      >
        <SizableText size="$bodyLgMedium" color={textColor}>
          {isLive ? sideName : formatMessage({ id: ETranslations.perp_waiting_for_connection })}
        </SizableText>
      </Button>
    </YStack>
  )
}
