import type { ReactNode } from 'react'
import { MissingStepButton } from './enabling/MissingStepButton'
import { useMissingStep, type TradingRight } from './enabling/useMissingStep'

/** In place of its children, while the active account can't trade, stands the button that says what is missing. */
export function TradingGuardWrapper({ children, right }: { children: ReactNode; right?: TradingRight }) {
  const step = useMissingStep(right)
  return step ? <MissingStepButton step={step} /> : children
}
