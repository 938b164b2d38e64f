/*
 * Draws a long and a short button and takes the order being written onward. Each button has its
 * own side worked out by `useTradingCalculationsForSide` and shows the outcome beneath its name. A
 * press then ends in an error toast, in an order sent at once, or in the confirm dialog, depending
 * on the triggers and on the user's setting.
 */
import { useIntl } from 'react-intl'
import { usePerpsUserConfigPersistAtom } from '@background/states/atoms'
import { Button, SizableText, Toast, useInPageDialog, XStack, YStack } from '@components/index'
import { MIN_ORDER_VALUE } from '@shared/constants/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import type { PerpsSide } from '@shared/perps/positions'
import { useOrderConfirm } from './order/useOrderConfirm'
import { useTradingCalculationsForSide } from './order/useTradingCalculationsForSide'
import { showOrderConfirmDialog } from './OrderConfirm/showOrderConfirmDialog'
import { LiquidationPriceDisplay } from './panels/PerpTradingForm/LiquidationPriceDisplay'
import { GetTradingButtonStyleProps } from './sideColors'

/** Beneath its name the button says what it would order, or what is missing. */
function TradeButton({ side, isMobile }: { side: PerpsSide; isMobile: boolean }) {
  const { formatMessage } = useIntl()
  const dialog = useInPageDialog()
  const [{ perpUserConfig }] = usePerpsUserConfigPersistAtom()
  // Has three outcomes: nothing yet, an object with `missing`, or a draft with order, figures and
  // a possible trigger problem.
  const calculations = useTradingCalculationsForSide(side)
  const { confirm, isSending } = useOrderConfirm()
  // `in` throws on undefined, so that case is sorted out first. Only a full draft enables the
  // button.
  const draft = calculations && !('missing' in calculations) ? calculations : undefined
  const { textColor, ...look } = GetTradingButtonStyleProps(side)

  const describe = () => {
    if (!calculations) return '--'
    if ('missing' in calculations) {
      // The amount goes along with whichever text is missing; one without a place for it ignores
      // it.
      return formatMessage({ id: calculations.missing }, { amount: `$${MIN_ORDER_VALUE}` })
    }
    return `${formatWholeAmount(calculations.order.size)} ${calculations.order.coin}`
  }
  // A trigger problem doesn't disable the button, so that a press can say what is wrong. It is
  // checked before the setting, because skipping the dialog must not skip the check as well.
  const press = async () => {
    if (!draft) return
    const { order, triggerProblem, figures } = draft
    if (triggerProblem) {
      Toast.error({
        title: formatMessage({ id: ETranslations.perp_invaild_tp_sl }),
        message: formatMessage({ id: triggerProblem }),
      })
    } else if (perpUserConfig.skipOrderConfirm) {
      // Sends at the price of the last render, as the dialog's own button does.
      await confirm(order, figures.price.toFixed())
    } else {
      // The figures stay behind: the dialog measures the order itself, from the price of its own
      // moment.
      showOrderConfirmDialog({ order, dialog })
    }
  }
  return (
    <YStack gap="$1" flex={isMobile ? undefined : 1}>
      <Button
        size="large"
        py="$1.5"
        {...look}
        childrenAsText={false}
        disabled={!draft}
        loading={isSending}
        onPress={press}
      >
        <YStack alignItems="center">
          <SizableText size="$bodyLgMedium" color={textColor}>
            {formatMessage({ id: side === 'long' ? ETranslations.perp_long : ETranslations.perp_short })}
          </SizableText>
          <SizableText size="$bodySm" color={textColor} textAlign="center" fontVariant="tabular-nums">
            {describe()}
          </SizableText>
        </YStack>
      </Button>
      <XStack justifyContent="space-between" gap="$2">
        <SizableText size="$bodySm" color="$textSubdued" flexShrink={1} numberOfLines={1}>
          {formatMessage({ id: ETranslations.perp_position_liquidation_price })}
        </SizableText>
        <LiquidationPriceDisplay isMobile={isMobile} side={side} />
      </XStack>
    </YStack>
  )
}

/**
 * In a row each button takes an equal share of the width through `flex`; in the phone's column
 * they have none.
 */
export function TradingButtonGroup({ isMobile = false }: { isMobile?: boolean }) {
  const Group = isMobile ? YStack : XStack
  return (
    <Group gap="$2">
      <TradeButton side="long" isMobile={isMobile} />
      <TradeButton side="short" isMobile={isMobile} />
    </Group>
  )
}
