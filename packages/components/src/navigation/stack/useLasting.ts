import { useEffect, useState } from 'react'

/** Turns true when the condition has held for so long, and false at once. */
export function useLasting(condition: boolean, ms: number): boolean {
  const [isLasting, setIsLasting] = useState(false)
  useEffect(() => {
    if (!condition) return undefined
    const timer = setTimeout(() => setIsLasting(true), ms)
    return () => {
      clearTimeout(timer)
      setIsLasting(false)
    }
  }, [condition, ms])
  return condition && isLasting
}
