import { useEffect, useState } from 'react'
import { wantsLessMotion } from '@components/index'

/** Counts up from 0 and begins anew, for small drawings. Users who want less motion see the last step. */
export function useSteps({ count, stepMs }: { count: number; stepMs: number }): number {
  const [isStill] = useState(wantsLessMotion)
  const [step, setStep] = useState(0)
  useEffect(() => {
    if (isStill) return undefined
    const timer = setInterval(() => setStep((last) => (last + 1) % count), stepMs)
    return () => clearInterval(timer)
  }, [isStill, count, stepMs])
  return isStill ? count - 1 : step
}
