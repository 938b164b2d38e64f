import { useEffect, useState } from 'react'

/** Seconds that are left of a time that the caller starts. */
export function useCountdown(): { secondsLeft: number; start: (seconds: number) => void } {
  const [{ begin, now, end }, setTimes] = useState({ begin: 0, now: 0, end: 0 })
  // A clock that was set back would have the user wait for as long.
  const isOver = now >= end || now < begin
  useEffect(() => {
    if (isOver) return undefined
    const timer = setInterval(() => setTimes((times) => ({ ...times, now: Date.now() })), 1000)
    return () => clearInterval(timer)
  }, [isOver])
  return {
    secondsLeft: isOver ? 0 : Math.ceil((end - now) / 1000),
    start: (seconds) => {
      const begin = Date.now()
      setTimes({ begin, now: begin, end: begin + seconds * 1000 })
    },
  }
}
