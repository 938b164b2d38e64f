/*
 * Lets the user add margin to one isolated position or take some out, and previews the new margin
 * and liquidation price. The way and the typed amount make one signed `change`, from which both
 * the preview and the sent amount come. Confirming freezes the position in `confirmed`, which also
 * sets the button to loading. Success closes the form; a clear refusal unfreezes it for another
 * try.
 */
import { BigNumber } from 'bignumber.js'
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { usePerpsActiveAccountSummaryAtom } from '@background/states/atoms'
import { Button, DescriptionList, SegmentControl, SizableText, YStack } from '@components/index'
import { useHyperliquidActions } from '@kit/states/jotai/contexts/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import { mayHaveGoneThrough } from '@shared/perps/failures'
import { validateSizeInput } from '@shared/perps/typedNumbers'
import { TradingFormInput } from '../../TradingPanel/inputs/TradingFormInput'
import { TradingGuardWrapper } from '../../TradingPanel/TradingGuardWrapper'
import { formatPrice } from '../formatPrice'
import { useOpenedPosition } from '../hooks/useOpenedPosition'
import { Amount } from '../PositionRow/Amount'
import { findLiquidationAfter } from './findLiquidationAfter'

/**
 * Decimals of a dollar amount, used to check the typed text and to cut the maximum.
 */
const cents = 2

const writeMoney = (amount: BigNumber) =>
  numberFormat(amount.toFixed(), { formatter: 'value', formatterOptions: { currency: '$' } })

/** Puts money into an isolated position, or takes it out. */
export function AdjustPositionMarginForm({ coin, onClose }: { coin: string; onClose: () => void }) {
  const { formatMessage } = useIntl()
  const actions = useHyperliquidActions()
  const current = useOpenedPosition(coin)
  /** From then on it stays as it was confirmed, while its margin has changed already. */
  const [confirmed, setConfirmed] = useState<typeof current>()
  // The confirmed snapshot wins over live data. Otherwise the preview would add the change a
  // second time to a margin that already holds it.
  const { accountAddress, assetId, position, isLong } = confirmed ?? current
  const [summary] = usePerpsActiveAccountSummaryAtom()
  const [way, setWay] = useState<'add' | 'takeOut'>('add')
  const [amount, setAmount] = useState('')

  // Covers a missing position as well as one that is not isolated. Hooks have to stay above this
  // return, since React needs them called in the same order on each render.
  if (position?.leverage.type !== 'isolated') {
    return (
      <SizableText size="$bodyLg">{formatMessage({ id: ETranslations.perp_position_gone_msg })}</SizableText>
    )
  }
  const isAdded = way === 'add'
  const margin = toDecimal(position.marginUsed)
  const value = toDecimal(position.positionValue)
  // A summary that belongs to another account counts as 0, so that account's money is not offered
  // here.
  const free = toDecimal(summary?.accountAddress === accountAddress ? summary.withdrawable : 0)
  // What its leverage takes has to stay, and never less than a tenth of its worth.
  const spare = margin.minus(value.div(Math.min(position.leverage.value, 10)))
  // A position worth 1000 at leverage 20 has to keep 1000 / 10 = 100, so a margin of 130 leaves 30
  // to take out. At leverage 5 it has to keep 200; the spare is then negative and becomes 0.
  // Rounding down keeps the offered maximum within the real one.
  const most = BigNumber.max(0, isAdded ? free : spare).decimalPlaces(cents, BigNumber.ROUND_DOWN)

  const typed = toDecimal(amount)
  // Positive adds, negative takes out. An entry that is empty, zero or below zero gives 0, which
  // keeps the button disabled.
  const change = typed.gt(0) ? typed.times(isAdded ? 1 : -1) : new BigNumber(0)
  const isTooMuch = typed.gt(most)
  // A null price becomes undefined here and is written as '--'.
  const liquidationPrice = position.liquidationPx === null ? undefined : toDecimal(position.liquidationPx)
  const writePrice = (price: BigNumber | undefined) => (price ? formatPrice(price.toFixed()) : '--')
  const after = findLiquidationAfter(
    { size: toDecimal(position.szi), value, margin, liquidationPrice, maxLeverage: position.maxLeverage },
    change,
  )

  const confirm = async () => {
    // Without an asset id the request could not name its market, so the press does nothing.
    if (assetId === undefined) return
    setConfirmed(current)
    try {
      // It takes millionths of a dollar.
      const ntli = change.shiftedBy(6).toNumber()
      // The sign of `ntli` carries the way: adding 12.34 sends 12340000, taking it out sends
      // -12340000. `isBuy` tells the side of the position, not the way.
      await actions.current.updateIsolatedMargin({ asset: assetId, isBuy: isLong, ntli }, { accountAddress })
      onClose()
    } catch (error) {
      // A notice has said it. Only what was refused can be sent again.
      if (mayHaveGoneThrough(error)) onClose()
      else setConfirmed(undefined)
    }
  }
  // While `change` is 0 only `before` is drawn; otherwise both values stand with an arrow between
  // them.
  const rows = [
    {
      id: ETranslations.perp_position_margin,
      before: writeMoney(margin),
      next: writeMoney(margin.plus(change)),
    },
    {
      id: ETranslations.perp_position_liquidation_price,
      before: writePrice(liquidationPrice),
      next: writePrice(after),
    },
  ]
  return (
    <YStack gap="$5" pt="$2">
      <SegmentControl
        fullWidth
        value={way}
        onChange={(next) => {
          // The amount is cleared along with the switch, because each way has its own maximum.
          setWay(next)
          setAmount('')
        }}
        options={[
          { value: 'add', label: formatMessage({ id: ETranslations.perp_margin_add }) },
          { value: 'takeOut', label: formatMessage({ id: ETranslations.perp_margin_take_out }) },
        ]}
      />
      <TradingFormInput
        ifOnDialog
        label={formatMessage({ id: ETranslations.dexmarket_details_history_amount })}
        hint={`${formatMessage({ id: ETranslations.global_available })}: ${writeMoney(most)}`}
        placeholder="0"
        value={amount}
        onChange={setAmount}
        validator={(text) => validateSizeInput(text, cents)}
        error={isTooMuch ? formatMessage({ id: ETranslations.perp_margin_too_much_msg }) : undefined}
        actions={[
          { label: formatMessage({ id: ETranslations.send_max }), onPress: () => setAmount(most.toFixed()) },
        ]}
        suffix="$"
      />
      <DescriptionList gap="$3">
        {rows.map(({ id, before, next }) => (
          <DescriptionList.Item key={id}>
            <DescriptionList.Item.Key>{formatMessage({ id })}</DescriptionList.Item.Key>
            <Amount size="$bodyMdMedium">{change.isZero() ? before : `${before} → ${next}`}</Amount>
          </DescriptionList.Item>
        ))}
      </DescriptionList>
      <TradingGuardWrapper right="key">
        <Button
          variant="primary"
          size="large"
          loading={confirmed !== undefined}
          disabled={change.isZero() || isTooMuch}
          onPress={confirm}
        >
          {formatMessage({ id: ETranslations.global_confirm })}
        </Button>
      </TradingGuardWrapper>
    </YStack>
  )
}
