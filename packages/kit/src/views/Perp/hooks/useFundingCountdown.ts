import { useEffect, useState } from 'react'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

const HOUR_MS = getTimeDurationMs({ hour: 1 })
const twoDigits = (value: number) => `${Math.floor(value)}`.padStart(2, '0')

/** Funding is paid at each full hour in UTC, which isn't one everywhere. */
export function formatFundingCountdown(now: number): string {
  const seconds = (HOUR_MS - (now % HOUR_MS)) / 1000
  return `${twoDigits(seconds / 60)}:${twoDigits(seconds % 60)}`
}

/** In a tab that rests, each second would wait to be drawn. */
export function useFundingCountdown({ isSeen }: { isSeen: boolean }): string {
  const [text, setText] = useState(() => formatFundingCountdown(Date.now()))
  useEffect(() => {
    if (!isSeen) return undefined
    const tick = () => setText(formatFundingCountdown(Date.now()))
    tick()
    const timer = setInterval(tick, 1000)
    return () => clearInterval(timer)
  }, [isSeen])
  return text
}
