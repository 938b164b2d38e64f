import { useState } from 'react'
import {
  holdUnclear,
  plainAmount,
  readAmountText,
  readHeld,
  writeInField,
  type AmountText,
} from '@shared/numbers/readAmountText'
import { isKeyPress } from './isKeyPress'

const toValue = ({ text, amount = holdUnclear(text) }: AmountText): string => amount

/** Lets a field show an amount as it was entered, while its owner holds the amount itself. */
export function useAmountText({
  value,
  filledIn = value,
  onChange,
  unreadable = '',
  ...rules
}: {
  value: string
  /** What the field shows for a value that nobody typed there. */
  filledIn?: string
  onChange?: (amount: string) => void
  /** Stands for what was pasted and can't be read. */
  unreadable?: string
} & Omit<Parameters<typeof readAmountText>[0], 'text'>) {
  const read = (text: string) => readAmountText({ text, ...rules })
  const [entered, setEntered] = useState<AmountText>()
  // The owner may have set another amount meanwhile.
  const isShown = entered !== undefined && toValue(entered) === value
  // That one has no second meaning.
  const given = plainAmount.test(filledIn) ? undefined : readHeld({ text: filledIn, ...rules })
  const { text, choices } = (isShown ? entered : given) ?? { text: writeInField(filledIn), choices: [] }

  return {
    text,
    /** To choose from, where the text can mean several amounts. */
    choices,
    change: (next: string) => {
      // The amount before mustn't stand for one that was pasted and can't be read.
      const entry = read(next) ?? (isKeyPress(text, next) ? undefined : read(unreadable))
      if (!entry) return
      setEntered(entry)
      const amount = toValue(entry)
      if (amount !== value) onChange?.(amount)
    },
  }
}
