import { useEffect, useState, type ReactNode } from 'react'
import { Freeze } from 'react-freeze'

type DelayedFreezeProps = { freeze: boolean; placeholder?: ReactNode; children: ReactNode }

/** Freezes a turn later, when the children have drawn their latest data, and thaws at once. */
export function DelayedFreeze({ freeze, placeholder = null, children }: DelayedFreezeProps) {
  const [isFrozen, setIsFrozen] = useState(false)
  useEffect(() => {
    if (freeze === isFrozen) return undefined
    const timer = setTimeout(() => setIsFrozen(freeze))
    return () => clearTimeout(timer)
  }, [freeze, isFrozen])

  return (
    <Freeze freeze={freeze && isFrozen} placeholder={placeholder}>
      {children}
    </Freeze>
  )
}
