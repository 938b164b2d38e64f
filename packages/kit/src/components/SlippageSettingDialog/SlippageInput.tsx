import { memo, useState } from 'react'
import { Input, type InputProps } from '@components/index'
import { swapSlippageDecimal } from '@shared/constants/swap'
import { ESwapSlippageSegmentKey } from '@shared/enums/swap'
import { readAmountText, writeInField } from '@shared/numbers/readAmountText'
import { toDecimal } from '@shared/numbers/toDecimal'
import { isKeyPress } from '../AmountInput/isKeyPress'
import { validateAmountInput } from './validateAmountInput'

type SlippageInputProps = {
  /** In percent. */
  swapSlippage: { key: ESwapSlippageSegmentKey; value: number }
  onChangeText: (text: string) => void
  props?: InputProps
}

const roundDown = 1

/** A slippage to type, or to read while it is automatic. */
export const SlippageInput = memo(({ swapSlippage, onChangeText, props }: SlippageInputProps) => {
  const { key, value } = swapSlippage
  const display = toDecimal(value).decimalPlaces(swapSlippageDecimal, roundDown).toFixed()
  const [text, setText] = useState(display)
  const [shown, setShown] = useState(display)
  if (display !== shown) {
    setShown(display)
    // Of "1.0" on the way to 1.06, only 1 would stay, and the next digit would make it 16.
    if (!toDecimal(text).eq(display)) setText(display)
  }
  const shownText = writeInField(text)
  const change = (typed: string) => {
    // Many phones offer a comma and no dot, or digits of another script.
    const number = readAmountText({ text: typed })?.text.replace(',', '.') ?? typed
    const isReadable = validateAmountInput(number, swapSlippageDecimal)
    if (!isReadable && isKeyPress(shownText, typed)) return
    // The number before mustn't stand for one that was pasted and can't be read.
    const next = isReadable ? number : ''
    setText(next)
    onChangeText(next)
  }
  return (
    <Input
      size="large"
      keyboardType="decimal-pad"
      textAlign="left"
      placeholder={writeInField(display)}
      autoFocus={key === ESwapSlippageSegmentKey.CUSTOM}
      disabled={key === ESwapSlippageSegmentKey.AUTO}
      addOns={[{ label: '%' }]}
      {...props}
      value={shownText}
      onChangeText={change}
    />
  )
})
SlippageInput.displayName = 'SlippageInput'
