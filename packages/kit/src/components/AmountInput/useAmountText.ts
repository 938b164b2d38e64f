import { useState } from 'react'
import { plainAmount, readAmountText, type AmountText } from '@shared/numbers/readAmountText'
import { isKeyPress } from './isKeyPress'

/** What nobody can tell stays a text that `parseAmount` refuses: it would take 1.000 as 1. */
const toValue = ({ text, amount = text.replaceAll('.', ',') }: AmountText): string => amount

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
  const given = plainAmount.test(filledIn) ? undefined : read(filledIn)
  const { text, choices } = (isShown ? entered : given) ?? { text: filledIn, choices: [] }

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
