import { useState } from 'react'
import { useRestedProblem } from '@kit/components/AmountInput/useRestedProblem'

/**
 * What the exchange's prices move all the time is told once: what an entry comes to when typing rests or somebody comes
 * to the field, and what is wrong with it when that is new.
 */
export function useToldNotes({ entry, note = '', error }: { entry: string; note?: string; error?: string }) {
  const { isResting } = useRestedProblem(entry, undefined)
  const [isFocused, setIsFocused] = useState(false)
  const visit = `${entry} ${isFocused}`
  const [told, setTold] = useState({ visit, note })
  if (isResting && told.visit !== visit) setTold({ visit, note })

  const [last, setLast] = useState({ entry, error, toldError: error, isKnown: false })
  if (entry !== last.entry || error !== last.error) {
    const toldError = entry === last.entry ? last.toldError : undefined
    setLast({
      entry,
      error,
      toldError: error ?? toldError,
      isKnown: error !== undefined && error === toldError,
    })
  }
  return {
    note: isResting ? told.note : '',
    isErrorKnown: last.isKnown,
    onFocus: () => setIsFocused(true),
    onBlur: () => setIsFocused(false),
  }
}
