/*
 * Lets the user see, cancel and add the take profit and stop loss of one open position. Standing
 * triggers come from the open orders of the coin and are listed with a cancel button. An input
 * appears for a kind only while no standing trigger covers the whole position. Pressing confirm
 * turns the entries into trigger prices, has them checked, closes the form and then sends them for
 * the account that the form was opened with. The position, its size and the mid price are read
 * anew on each render, so what is offered can change while the form is open.
 */
import { Fragment, useState } from 'react'
import { useIntl } from 'react-intl'
import {
  Button,
  DescriptionList,
  MovingRows,
  Page,
  SizableText,
  Switch,
  Toast,
  XStack,
  YStack,
} from '@components/index'
import {
  useHyperliquidActions,
  usePerpsOpenOrdersByCoin,
  type PerpsOpenOrder,
} from '@kit/states/jotai/contexts/perps'
import { usePerpsMidPrice } from '@kit/views/Perp/hooks/usePerpsMidPrice'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { TpslInput } from '../../TradingPanel/inputs/TpslInput'
import { readTriggerPrice, type TriggerKind, type TriggerType } from '../../TradingPanel/inputs/triggers'
import { TpslNotice } from '../../TradingPanel/TpslNotice'
import { TradingGuardWrapper } from '../../TradingPanel/TradingGuardWrapper'
import { formatPrice } from '../formatPrice'
import { useOpenedPosition } from '../hooks/useOpenedPosition'
import { useSizeShare } from '../hooks/useSizeShare'
import { Amount } from '../PositionRow/Amount'
import { listPositionTriggers } from '../PositionRow/findPositionTpsl'
import { MarkPrice } from '../PositionRow/MarkPrice'
import { SizeShareInput } from '../SizeShareInput'
import { checkTriggers } from './checkTriggers'
import { coversPosition } from './coversPosition'
import { StandingTrigger } from './StandingTrigger'

export type SetTpslFormProps = {
  coin: string
  szDecimals: number
  assetId: number
  onClose: () => void
  /**
   * Only moves the confirm button into the page footer, so it must be set only inside a Page.
   */
  isMobile?: boolean
}

/**
 * What was typed for one kind, together with the way it is to be read. It isn't a price yet:
 * readTrigger makes one of it.
 */
type Entry = { value: string; type: TriggerType }

const kinds = ['tp', 'sl'] as const
const labels = { tp: ETranslations.perp_take_profit, sl: ETranslations.perp_stop_loss }
/**
 * How the exchange's order types begin: 'Take Profit Market' and 'Take Profit Limit' are take
 * profits, 'Stop Market' is a stop loss.
 */
const typeBegins = { tp: 'Take', sl: 'Stop' }
const nothing: Entry = { value: '', type: 'price' }

export function SetTpslForm({ coin, szDecimals, assetId, onClose, isMobile = false }: SetTpslFormProps) {
  const { formatMessage } = useIntl()
  const actions = useHyperliquidActions()
  // accountAddress is the one from the first render and doesn't follow a change of account. After
  // such a change, position is missing, so the form can't act on the other account's position in
  // the same coin.
  const { accountAddress, position, isLong, size } = useOpenedPosition(coin)
  const { mid: midPx } = usePerpsMidPrice({ coin })
  const orders = usePerpsOpenOrdersByCoin(coin)
  // Kept by kind, so an entry survives while its input is hidden by a standing trigger and is
  // there again once that one is cancelled.
  const [entries, setEntries] = useState<Record<TriggerKind, Entry>>({ tp: nothing, sl: nothing })
  const [isPart, setIsPart] = useState(false)
  const [isSent, setIsSent] = useState(false)
  // Rounds down to szDecimals: 50% of 1.2345 with 3 decimals is 0.617, so a share never exceeds
  // the position.
  const share = useSizeShare({ size, szDecimals })
  const side = isLong ? 'long' : 'short'
  // Triggers for a part are included. They are listed too, but don't hide the input.
  const findStanding = (kind: TriggerKind) =>
    listPositionTriggers(orders, side).filter(({ orderType }) => orderType.startsWith(typeBegins[kind]))
  const standing = { tp: findStanding('tp'), sl: findStanding('sl') }

  // Reached when the position closes while the form is open. It has to stay below all hooks, since
  // React needs the same hooks in each render, and above the code that reads position.entryPx.
  if (!position) {
    return (
      <SizableText size="$bodyLg">{formatMessage({ id: ETranslations.perp_position_gone_msg })}</SizableText>
    )
  }
  // Measured against the size as it is now: a trigger for 0.5 is a part of a position of 2, but
  // counts as whole once the position has shrunk to 0.5.
  const isWhole = (order: PerpsOpenOrder) => coversPosition(order, size)
  /** A side that has one for the whole position is left out. */
  const isSet = { tp: standing.tp.some(isWhole), sl: standing.sl.some(isWhole) }
  // Empty for a kind that is already set, even if something was typed before, so that confirm
  // neither checks nor sends a second trigger for it.
  const readTrigger = (kind: TriggerKind) =>
    isSet[kind] ? '' : readTriggerPrice({ kind, side, ...entries[kind], price: midPx, szDecimals })

  const confirm = () => {
    const [tpTriggerPx, slTriggerPx] = [readTrigger('tp'), readTrigger('sl')]
    // With the switch off, the chosen share is ignored but not forgotten. Undefined means the
    // whole position to checkTriggers and becomes '0' in the request, which the exchange takes the
    // same way.
    const amount = isPart ? share.amount : undefined
    const problem = checkTriggers({
      side,
      amount,
      maxAmount: size.toFixed(),
      tpTriggerPx,
      slTriggerPx,
      midPx,
    })
    // The form stays open with its entries, so they can be corrected.
    if (problem) {
      Toast.error({ title: formatMessage({ id: problem }) })
      return
    }
    // Disables the button while the form goes away, so that a second press doesn't send the same
    // triggers again.
    setIsSent(true)
    // Closes without waiting for the request, so a failure can't be shown in this form any more.
    onClose()
    const triggers = {
      accountAddress,
      assetId,
      positionSize: amount ?? '0',
      isBuy: isLong,
      tpTriggerPx: tpTriggerPx || undefined,
      slTriggerPx: slTriggerPx || undefined,
    }
    // A notice says how it went.
    actions.current.setPositionTpsl(triggers).catch(() => undefined)
  }

  // The liquidation price can be null, which is shown as '--'.
  const prices = [
    { id: ETranslations.perp_position_entry_price, price: position.entryPx },
    { id: ETranslations.perp_position_liquidation_price, price: position.liquidationPx },
  ]
  // With both kinds set for the whole position there is nothing left to add: the button, the
  // switch and the share input go, and the standing triggers remain to be cancelled.
  const isComplete = isSet.tp && isSet.sl
  const button = !isComplete && (
    <TradingGuardWrapper right="key">
      <Button variant="primary" size="large" disabled={isSent} onPress={confirm}>
        {formatMessage({ id: ETranslations.global_confirm })}
      </Button>
    </TradingGuardWrapper>
  )
  return (
    // Below a cancelled take profit, there may be the stop loss.
    <MovingRows keys={[...standing.tp, ...standing.sl].map(({ oid }) => `${oid}`)}>
      <YStack gap="$5">
        <DescriptionList gap="$3">
          <DescriptionList.Item>
            <DescriptionList.Item.Key>
              {formatMessage({ id: isLong ? ETranslations.perp_long : ETranslations.perp_short })}
            </DescriptionList.Item.Key>
            <Amount size="$bodyMdMedium">{`${formatWholeAmount(size.toFixed())} ${coin}`}</Amount>
          </DescriptionList.Item>
          <DescriptionList.Item>
            <DescriptionList.Item.Key>
              {formatMessage({ id: ETranslations.perp_position_current_price })}
            </DescriptionList.Item.Key>
            <MarkPrice coin={coin} size="$bodyMdMedium" />
          </DescriptionList.Item>
          {prices.map(({ id, price }) => (
            <DescriptionList.Item key={id}>
              <DescriptionList.Item.Key>{formatMessage({ id })}</DescriptionList.Item.Key>
              <SizableText size="$bodyMdMedium" fontVariant="tabular-nums">
                {price === null ? '--' : formatPrice(price)}
              </SizableText>
            </DescriptionList.Item>
          ))}
        </DescriptionList>
        {kinds.map((kind) => (
          <Fragment key={kind}>
            {standing[kind].map((order) => (
              <StandingTrigger
                key={order.oid}
                label={formatMessage({ id: labels[kind] })}
                amount={isWhole(order) ? undefined : `${formatWholeAmount(order.sz)} ${coin}`}
                {...{ order, assetId, accountAddress }}
              />
            ))}
            {!isSet[kind] && (
              <TpslInput
                ifOnDialog
                label={formatMessage({ id: labels[kind] })}
                {...{ kind, side, szDecimals, ...entries[kind] }}
                price={midPx}
                onChange={(entry) => setEntries((known) => ({ ...known, [kind]: entry }))}
              />
            )}
          </Fragment>
        ))}
        <TpslNotice hasStop />
        {!isComplete && (
          <XStack alignItems="center" justifyContent="space-between" gap="$3">
            <SizableText size="$bodyMd" flexShrink={1}>
              {formatMessage({ id: ETranslations.perp_tp_sl_only_amount })}
            </SizableText>
            <Switch
              size="small"
              aria-label={formatMessage({ id: ETranslations.perp_tp_sl_only_amount })}
              value={isPart}
              onChange={setIsPart}
            />
          </XStack>
        )}
        {!isComplete && isPart && <SizeShareInput {...{ coin, size, szDecimals, share }} />}
        {isMobile ? (
          <Page.Footer>
            <YStack px="$5" pt="$3" pb="$5" bg="$bgApp">
              {button}
            </YStack>
          </Page.Footer>
        ) : (
          button
        )}
      </YStack>
    </MovingRows>
  )
}
