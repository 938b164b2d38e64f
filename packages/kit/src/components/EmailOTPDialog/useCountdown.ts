import { useEffect, useState } from 'react'

/** Seconds that are left of a time that the caller starts. */
export function useCountdown(): { secondsLeft: number; start: (seconds: number) => void } {
  const [{ now, end }, setTimes] = useState({ now: 0, end: 0 })
  const isOver = now >= end
  useEffect(() => {
    if (isOver) return undefined
    const timer = setInterval(() => setTimes((times) => ({ ...times, now: Date.now() })), 1000)
    return () => clearInterval(timer)
  }, [isOver])
  return {
    secondsLeft: isOver ? 0 : Math.ceil((end - now) / 1000),
    start: (seconds) => {
      const start = Date.now()
      setTimes({ now: start, end: start + seconds * 1000 })
    },
  }
}
