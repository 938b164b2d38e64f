import { useState } from 'react'
import { readAmountText, type AmountText } from '@shared/numbers/readAmountText'
import { isKeyPress } from './isKeyPress'

/** What has no reading, or two, stays a text that `parseAmount` refuses. */
const toAmount = ({ text, readings }: AmountText): string => (readings.length === 1 ? readings[0] : text)

/** Lets a field show an amount as it was entered, while its owner holds the amount itself. */
export function useAmountText({
  value,
  filledIn = value,
  onChange,
  decimals,
}: {
  value: string
  /** What the field shows for a value that nobody typed there. */
  filledIn?: string
  onChange?: (amount: string) => void
  decimals?: number
}) {
  const read = (text: string) => readAmountText({ text, decimals })
  const [entered, setEntered] = useState<AmountText>()
  // The owner may have set another amount meanwhile.
  const isShown = entered !== undefined && toAmount(entered) === value
  const { text, readings } = (isShown ? entered : read(filledIn)) ?? {
    text: value,
    readings: [],
  }

  return {
    text,
    /** To choose from, where the text can mean two amounts. */
    choices: readings.length > 1 ? readings : [],
    change: (next: string) => {
      // The amount before mustn't stand for one that was pasted and can't be read.
      const entry = read(next) ?? (isKeyPress(text, next) ? undefined : read(''))
      if (!entry) return
      setEntered(entry)
      const amount = toAmount(entry)
      if (amount !== value) onChange?.(amount)
    },
  }
}
