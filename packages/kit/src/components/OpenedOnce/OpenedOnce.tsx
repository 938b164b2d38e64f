import { useEffect, useEffectEvent, useState, type ReactNode } from 'react'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'

type OpenedOnceProps = {
  /** The page's own parameters, or its request: another visit has others. */
  visit: object
  /** In place of closing the page alone. */
  onReturn?: () => void
  children: ReactNode
}

const closedVisits = new WeakSet<object>()

/** The browser's way forward brings closed pages back. What they ask or begin by themselves must not happen again. */
export function OpenedOnce({ visit, onReturn, children }: OpenedOnceProps) {
  const navigation = useAppNavigation()
  const [isOver] = useState(() => closedVisits.has(visit))
  const leave = useEffectEvent(() => (onReturn ? onReturn() : navigation.pop()))
  useEffect(() => {
    if (isOver) leave()
    return () => void closedVisits.add(visit)
  }, [isOver, visit])
  return !isOver && children
}
