/*
 * Lays out the inputs of an order and writes what is entered into the shared trading form. Nothing
 * is sent from here: the calculations for each side read the same form and turn it into an order.
 * Prices are available as soon as the market's price is, while `useOrderMarket` stays undefined
 * until the exchange has told about the account, so several inputs work with fallbacks until then.
 */
import { BigNumber } from 'bignumber.js'
import { useCallback } from 'react'
import { useIntl } from 'react-intl'
import { usePerpsActiveAssetAtom } from '@background/states/atoms'
import { Checkbox, NumberSizeableText, SizableText, XStack, YStack } from '@components/index'
import { useTradingFormAtom, type TradingForm } from '@kit/states/jotai/contexts/perps'
import { MobileDepositButton } from '@kit/views/Perp/components/DepositWithdraw/MobileDepositButton'
import { useTradingPrice } from '@kit/views/Perp/hooks/useTradingPrice'
import { ETranslations } from '@shared/locale/ETranslations'
import type { PerpsSide } from '@shared/perps/positions'
import { formatPriceToSignificantDigits } from '@shared/perps/prices'
import { EPerpsSizeInputMode } from '@shared/perps/sizes'
import { PerpsSlider } from '../../inputs/PerpsSlider'
import { PriceInput } from '../../inputs/PriceInput'
import { TpslInput } from '../../inputs/TpslInput'
import { LeverageAdjustModal } from '../../modals/LeverageAdjustModal'
import { MarginModeSelector } from '../../modals/MarginModeSelector'
import { findFillPrice, findOrderPrice } from '../../order/draftOrder'
import { useOrderMarket } from '../../order/useOrderMarket'
import { TpslNotice } from '../../TpslNotice'
import { OrderTypeSelector } from './OrderTypeSelector'
import { SizeInput } from './SizeInput'

/** What the user orders, on either side. */
export function PerpTradingForm({ isMobile = false }: { isMobile?: boolean }) {
  const { formatMessage } = useIntl()
  const [form, setForm] = useTradingFormAtom()
  const [{ coin, universe }] = usePerpsActiveAssetAtom()
  const { midPrice, midPriceBN } = useTradingPrice()
  const market = useOrderMarket()
  // Two decimals bridge the time until the market's own number is known.
  const szDecimals = universe?.szDecimals ?? 2
  const price = findOrderPrice(form, { midPrice: midPriceBN })
  // The form isn't tied to a side yet, so the trigger inputs need the fill price of both. With the
  // market at 100, a limit of 110 fills a long at 100 and a short at 110. A limit of 80 gives 80
  // and 100.
  const findFill = (side: PerpsSide) => {
    // Without a limit `findFillPrice` returns the mid price for either side.
    const limitPrice = form.type === 'limit' ? price.toFixed() : undefined
    return findFillPrice({ side, limitPrice }, { midPrice: midPriceBN }).toFixed()
  }
  const fillPrices = { long: findFill('long'), short: findFill('short') }
  // Builds on the form of this render, so what belongs together has to go into one call. A second
  // call in the same event would overwrite the first, which is why a trigger's value and type are
  // passed on as a pair.
  const change = (changes: Partial<TradingForm>) => setForm({ ...form, ...changes })
  // Works on the latest form instead of the rendered one, so the callback doesn't have to change
  // with each key that is typed.
  const useMid = useCallback(
    () =>
      setForm((known) => ({ ...known, price: formatPriceToSignificantDigits(midPrice ?? 0, szDecimals) })),
    [setForm, midPrice, szDecimals],
  )

  // Moving the slider switches the size mode and empties the typed size, so the two never compete.
  // It is disabled without a market, as there is no money to take a share of. The size input still
  // works then and converts with the highest leverage, or 1. The available money is the smaller of
  // the two sides, cut to cents: 100 and 300 show as 100. Switching to a market order or unticking
  // the triggers only hides their inputs. The values stay in the form, and `draftOrder` ignores
  // them.
  return (
    <YStack gap="$2">
      <XStack gap="$2">
        <MarginModeSelector isMobile={isMobile} />
        <LeverageAdjustModal isMobile={isMobile} />
      </XStack>
      <OrderTypeSelector isMobile={isMobile} value={form.type} onChange={(type) => change({ type })} />
      {form.type === 'limit' && (
        <PriceInput
          isMobile={isMobile}
          value={form.price}
          onChange={(text) => change({ price: text })}
          onUseMidPrice={useMid}
          szDecimals={szDecimals}
        />
      )}
      <SizeInput
        coin={coin}
        szDecimals={szDecimals}
        price={price}
        leverage={market?.leverage.value ?? universe?.maxLeverage ?? 1}
        isMobile={isMobile}
      />
      <PerpsSlider
        aria-label={formatMessage({ id: ETranslations.perp_size_share })}
        segments={4}
        showBubble
        disabled={!market}
        value={form.sizePercent}
        onChange={(sizePercent) =>
          change({ sizePercent, sizeInputMode: EPerpsSizeInputMode.SLIDER, size: '' })
        }
      />
      <XStack alignItems="center" justifyContent="space-between" gap="$2">
        <SizableText size="$bodySm" color="$textSubdued">
          {formatMessage({ id: ETranslations.perp_available })}
        </SizableText>
        <XStack alignItems="center" gap="$1" mr="$-2">
          {market ? (
            <NumberSizeableText size="$bodySmMedium" formatter="value" formatterOptions={{ currency: '$' }}>
              {BigNumber.min(...market.available).toFixed(2, BigNumber.ROUND_DOWN)}
            </NumberSizeableText>
          ) : (
            <SizableText size="$bodySmMedium">--</SizableText>
          )}
          <MobileDepositButton />
        </XStack>
      </XStack>
      <Checkbox
        value={form.hasTpsl}
        onChange={(hasTpsl) => change({ hasTpsl })}
        label={formatMessage({ id: ETranslations.perp_tp_sl })}
      />
      {form.hasTpsl && (
        <>
          <TpslInput
            kind="tp"
            isMobile={isMobile}
            label={formatMessage({ id: ETranslations.perp_take_profit })}
            value={form.tpValue}
            type={form.tpType}
            onChange={({ value, type }) => change({ tpValue: value, tpType: type })}
            szDecimals={szDecimals}
            price={fillPrices}
          />
          <TpslInput
            kind="sl"
            isMobile={isMobile}
            label={formatMessage({ id: ETranslations.perp_stop_loss })}
            value={form.slValue}
            type={form.slType}
            onChange={({ value, type }) => change({ slValue: value, slType: type })}
            szDecimals={szDecimals}
            price={fillPrices}
          />
          <TpslNotice size="$bodySm" isLimit={form.type === 'limit'} hasStop />
        </>
      )}
    </YStack>
  )
}
