/*
 * Lets the user switch between automatic and custom slippage, and keeps the choice in local state
 * until it is saved. The input passes its text up, where it is kept both as typed and as a number:
 * the number drives the warnings and is what gets saved, the text tells whether the field is
 * empty. The automatic choice skips all limits.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Dialog, SegmentControl, SizableText, YStack } from '@components/index'
import { ESwapSlippageSegmentKey } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { groupDigits } from '@shared/numbers/groupDigits'
import { SlippageInput } from './SlippageInput'

export type Slippage = { key: ESwapSlippageSegmentKey; value: number }

type SlippageSettingDialogProps = {
  /** The one that holds now, in percent. */
  swapSlippage: Slippage
  /**
   * Only shown while the automatic choice is selected; it never enters the state that is saved.
   */
  autoValue: number
  /**
   * Gets the number from the state along with the key. With the automatic key that is the last
   * custom number or the one passed in, not autoValue.
   */
  onSave: (slippage: Slippage) => unknown
}

const { AUTO, CUSTOM } = ESwapSlippageSegmentKey
/** From here on, others can take a noticeable part of the trade. */
const highSlippage = 5
/**
 * This limit is itself refused, while the one above is still fine: 5 gives no warning, 5.01 and
 * 49.99 give one but can be saved, and 50 blocks saving.
 */
const mostSlippage = 50

/** The content of the dialog in which the slippage is chosen. */
export function SlippageSettingDialog({ swapSlippage, autoValue, onSave }: SlippageSettingDialogProps) {
  const { formatMessage } = useIntl()
  const [key, setKey] = useState(swapSlippage.key)
  const [typed, setTyped] = useState(String(swapSlippage.value))
  const [value, setValue] = useState(swapSlippage.value)
  const isAuto = key === AUTO
  // The input hands over either a readable number or an empty text, so Number never yields NaN
  // here. "1." counts as 1.
  const change = (text: string) => {
    setTyped(text)
    // Number('') would be 0, a slippage that nobody typed. The last number stays instead, and the
    // empty text disables saving.
    if (text) setValue(Number(text))
  }
  const isTooHigh = !isAuto && value >= mostSlippage
  const isHigh = !isAuto && value > highSlippage
  return (
    <YStack gap="$4">
      <SizableText color="$textSubdued">
        {formatMessage({ id: ETranslations.swap_page_slippage_desc })}
      </SizableText>
      <SegmentControl
        fullWidth
        value={key}
        onChange={setKey}
        options={[
          { value: AUTO, label: formatMessage({ id: ETranslations.global_auto }) },
          { value: CUSTOM, label: formatMessage({ id: ETranslations.swap_slippage_custom }) },
        ]}
      />
      <YStack gap="$2">
        <SlippageInput
          // Begins anew, so that the field that can be typed into takes the focus.
          key={key}
          swapSlippage={{ key, value: isAuto ? autoValue : value }}
          onChangeText={change}
          props={{
            'aria-label': formatMessage({ id: ETranslations.swap_page_slippage }),
            error: isTooHigh,
          }}
        />
        <SizableText aria-live="polite" color={isTooHigh ? '$textCritical' : '$textCaution'}>
          {isTooHigh && formatMessage({ id: ETranslations.swap_slippage_too_high }, { number: mostSlippage })}
          {isHigh &&
            !isTooHigh &&
            formatMessage({ id: ETranslations.swap_slippage_high }, { number: groupDigits(String(value)) })}
        </SizableText>
      </YStack>
      <Dialog.Footer
        isFooterFixed
        onConfirmText={formatMessage({ id: ETranslations.global_save })}
        confirmButtonProps={{ disabled: !isAuto && (typed === '' || isTooHigh) }}
        onConfirm={() => onSave({ key, value })}
      />
    </YStack>
  )
}
