import { useEffect, useState } from 'react'
import { closingMs } from './closingMs'

/** Also true for the time in which what was open moves away. */
export function useIsDrawn(isOpen: boolean): boolean {
  const [isDrawn, setIsDrawn] = useState(isOpen)
  if (isOpen && !isDrawn) setIsDrawn(true)
  useEffect(() => {
    if (isOpen || !isDrawn) return undefined
    const timer = setTimeout(() => setIsDrawn(false), closingMs)
    return () => clearTimeout(timer)
  }, [isOpen, isDrawn])
  return isDrawn
}
