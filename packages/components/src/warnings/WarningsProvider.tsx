import { createContext, use, useEffect, useId, useState, useSyncExternalStore, type ReactNode } from 'react'
import { createWarnings } from './createWarnings'

const WarningsContext = createContext<ReturnType<typeof createWarnings> | undefined>(undefined)

/** Around a page or a dialog: what warns there belongs to its buttons. */
export function WarningsProvider({ children }: { children: ReactNode }) {
  const [warnings] = useState(createWarnings)
  return <WarningsContext value={warnings}>{children}</WarningsContext>
}

/** The id for the element that says what it warns of. */
export function useWarning(isWarning: boolean): string {
  const id = useId()
  const warnings = use(WarningsContext)
  useEffect(() => (isWarning ? warnings?.add(id) : undefined), [warnings, id, isWarning])
  useEffect(() => {
    if (isWarning) warnings?.tellSoon()
  })
  return id
}

const subscribeToNone = () => () => undefined

/** The ids of what warns around a button that goes on in spite of it. */
export function useWarnings(goesOn: boolean): string | undefined {
  const warnings = use(WarningsContext)
  const heeded = goesOn ? warnings : undefined
  useEffect(() => heeded?.addButton(), [heeded])
  const ids = useSyncExternalStore(heeded?.ids.subscribe ?? subscribeToNone, () => heeded?.ids.get())
  return ids || undefined
}
