/*
 * Joins a text field and a slider that both write to one SizeShare. Whichever was used last
 * decides, and the other follows: for a size of 2, typing 0.5 moves the slider to 25, and moving
 * the slider to 25 writes 0.5. An empty field stands for the whole position, which the placeholder
 * shows. For 3 of 2, the slider stays at 100 and an error takes the place of the percentage.
 */
import { useIntl } from 'react-intl'
import { YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeInField } from '@shared/numbers/readAmountText'
import { validateSizeInput } from '@shared/perps/typedNumbers'
import { PerpsSlider } from '../TradingPanel/inputs/PerpsSlider'
import { TradingFormInput } from '../TradingPanel/inputs/TradingFormInput'
import type { useOpenedPosition } from './hooks/useOpenedPosition'
import type { SizeShare } from './hooks/useSizeShare'

type SizeShareInputProps = Pick<ReturnType<typeof useOpenedPosition>, 'size' | 'szDecimals'> & {
  coin: string
  /**
   * Has to be made by useSizeShare with the same size and szDecimals as are passed here, or the
   * placeholder and the validator won't match it.
   */
  share: SizeShare
}

/** How much of a position is meant. */
export function SizeShareInput({ coin, size, szDecimals, share }: SizeShareInputProps) {
  const { formatMessage } = useIntl()
  const label = formatMessage({ id: ETranslations.dexmarket_details_history_amount })
  return (
    <YStack>
      <TradingFormInput
        ifOnDialog
        label={label}
        hint={share.isTooLarge ? undefined : `${share.percent}%`}
        suffix={coin}
        placeholder={writeInField(size.toFixed())}
        value={share.text}
        onChange={share.setText}
        validator={(text) => validateSizeInput(text, szDecimals)}
        error={share.isTooLarge ? formatMessage({ id: ETranslations.perp_tp_sl_error_amount }) : undefined}
      />
      <PerpsSlider aria-label={label} segments={4} value={share.percent} onChange={share.setPercent} />
    </YStack>
  )
}
