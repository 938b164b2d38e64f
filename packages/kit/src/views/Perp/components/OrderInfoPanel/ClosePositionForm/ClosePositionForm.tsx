/*
 * Lets the user close all or part of one coin's position, at the market price or at a limit. The
 * live position sets the size that the share input works with, and the input yields the amount to
 * send. Pressing the button checks amount and price, freezes the position as it stands and sends
 * one closing order. How that request ends decides whether the form closes or opens up again for
 * another try.
 */
import { useCallback, useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, DescriptionList, SegmentControl, SizableText, Toast, YStack } from '@components/index'
import { useIsSettled } from '@kit/hooks/useIsSettled'
import { useHyperliquidActions, type PerpsPosition } from '@kit/states/jotai/contexts/perps'
import type { ClosingType } from '@kit/states/jotai/contexts/perps/planClosing'
import { usePerpsMidPrice } from '@kit/views/Perp/hooks/usePerpsMidPrice'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import { mayHaveGoneThrough } from '@shared/perps/failures'
import { PriceInput } from '../../TradingPanel/inputs/PriceInput'
import { TradingGuardWrapper } from '../../TradingPanel/TradingGuardWrapper'
import { describeGain, writeGain } from '../describeGain'
import { useOpenedPosition } from '../hooks/useOpenedPosition'
import { useSizeShare } from '../hooks/useSizeShare'
import { Amount } from '../PositionRow/Amount'
import { MarkPrice } from '../PositionRow/MarkPrice'
import { SizeShareInput } from '../SizeShareInput'

type ClosePositionFormProps = {
  /**
   * Only its coin is read. The figures come from `useOpenedPosition`, so an object that has aged
   * since the dialog was opened does no harm.
   */
  position: PerpsPosition['position']
  /**
   * Just the first choice: the segment control changes the form's own state afterwards.
   */
  type: ClosingType
  onClose: () => void
}

/**
 * Text that gives NaN fails as well, because NaN is not greater than 0.
 */
const isPositive = (number: string | undefined) => toDecimal(number).gt(0)

export function ClosePositionForm({ position: { coin }, type: firstType, onClose }: ClosePositionFormProps) {
  const { formatMessage } = useIntl()
  const actions = useHyperliquidActions()
  const current = useOpenedPosition(coin)
  const isSettled = useIsSettled()
  /** From then on it stays as it was confirmed, while it may be gone already. */
  const [confirmed, setConfirmed] = useState<typeof current>()
  // The frozen copy goes first. Otherwise a position that vanishes while its order is under way
  // would replace the form with the message that it is gone.
  const { accountAddress, assetId, szDecimals, position, isLong, size } = confirmed ?? current
  const { mid: midPx, midFormattedByDecimals } = usePerpsMidPrice({ coin })
  const [type, setType] = useState(firstType)
  const [limitPx, setLimitPx] = useState('')
  const share = useSizeShare({ size, szDecimals })
  const { amount } = share
  // Without a mid price the field is emptied, and `findProblem` then asks for a limit price.
  const fillInMidPrice = useCallback(() => setLimitPx(midFormattedByDecimals ?? ''), [midFormattedByDecimals])

  const isMarket = type === 'market'
  // Returns the first problem, or undefined when the order can go out. The amount is checked
  // before the price, and only the price that the chosen type uses is looked at: a missing mid
  // price doesn't hold up a limit order.
  const findProblem = () => {
    if (!isPositive(amount)) return 'Please enter a valid amount'
    if (isMarket) return isPositive(midPx) ? undefined : 'Unable to get current market price'
    return isPositive(limitPx) ? undefined : 'Please enter a valid limit price'
  }
  const confirm = async () => {
    // The order names its market by this id, so nothing can be sent before it is known.
    if (assetId === undefined) return
    const title = findProblem()
    if (title) {
      Toast.error({ title })
      return
    }
    // Has to come before the request: it turns on the button's loading state and holds the
    // position still until there is an answer.
    setConfirmed(current)
    try {
      // Exactly one of the two keys goes along, matching the chosen type.
      const price = isMarket ? { midPx } : { limitPx }
      await actions.current.ordersClose([{ assetId, isBuy: isLong, size: amount, ...price }], {
        accountAddress,
      })
      // Reached only when the request did not throw, so a refused order leaves the trading form as
      // it was.
      actions.current.resetTradingForm()
      onClose()
    } catch (error) {
      // A notice has said it. Only what was refused can be sent again.
      if (mayHaveGoneThrough(error)) onClose()
      else setConfirmed(undefined)
    }
  }

  // This return has to stay below the hooks, since React needs the same hooks in the same order on
  // every render.
  if (!position) {
    return (
      <SizableText size="$bodyLg">{formatMessage({ id: ETranslations.perp_position_gone_msg })}</SizableText>
    )
  }
  // Price difference times amount, turned round for a short. Closing 2 of a long entered at 100
  // for 110 gives (110 - 100) × 2 × 1 = 20, and the same figures on a short give -20.
  const gained = toDecimal(isMarket ? midPx : limitPx)
    .minus(position.entryPx)
    // While "1,900" can mean two amounts, it's no number.
    .times(toDecimal(amount))
    .times(isLong ? 1 : -1)
  // Undefined while price or amount is no number; the row then shows "--" instead of NaN.
  const profit = gained.isFinite() ? describeGain(gained) : undefined
  return (
    <YStack gap="$5" pt="$2">
      <SegmentControl
        fullWidth
        value={type}
        onChange={setType}
        options={[
          { value: 'market', label: formatMessage({ id: ETranslations.perp_position_market }) },
          { value: 'limit', label: formatMessage({ id: ETranslations.perp_position_limit }) },
        ]}
      />
      {!isMarket && (
        <PriceInput
          ifOnDialog
          szDecimals={szDecimals}
          value={limitPx}
          onChange={setLimitPx}
          onUseMidPrice={fillInMidPrice}
        />
      )}
      <SizeShareInput {...{ coin, size, szDecimals, share }} />
      <DescriptionList gap="$3">
        <DescriptionList.Item>
          <DescriptionList.Item.Key>
            {formatMessage({ id: ETranslations.perp_position_current_price })}
          </DescriptionList.Item.Key>
          <MarkPrice coin={coin} size="$bodyMdMedium" />
        </DescriptionList.Item>
        {/* Some languages take the whole row to name it. */}
        <DescriptionList.Item flexWrap="wrap">
          <DescriptionList.Item.Key>
            {formatMessage({ id: ETranslations.perp_close_profit })}
          </DescriptionList.Item.Key>
          <Amount size="$bodyMdMedium" color={profit?.color}>
            {profit ? writeGain(profit) : '--'}
          </Amount>
        </DescriptionList.Item>
      </DescriptionList>
      <TradingGuardWrapper right="key">
        <Button
          variant="primary"
          size="large"
          loading={confirmed !== undefined}
          disabled={share.isTooLarge || !isSettled}
          onPress={confirm}
        >
          {formatMessage(
            { id: ETranslations.perp_close_amount },
            { amount: toDecimal(amount).isFinite() ? `${formatWholeAmount(amount)} ${coin}` : '--' },
          )}
        </Button>
      </TradingGuardWrapper>
    </YStack>
  )
}
