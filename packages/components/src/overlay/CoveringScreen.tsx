import type { ReactNode } from 'react'
import { Stack } from '../primitives/stacks'
import { useKeepFieldInSight } from './useKeepFieldInSight'
import { useOverlay } from './useOverlay'

const hold = () => undefined

/** Fills its layer and holds until it is taken away: neither Back nor the focus gets past it. */
export function CoveringScreen({ children }: { children: ReactNode }) {
  const { rootRef, panelRef } = useOverlay({ isOpen: true, onBack: hold })
  useKeepFieldInSight(panelRef, true)
  return (
    <Stack ref={rootRef} position="absolute" inset={0} bg="$bgApp">
      <Stack ref={panelRef} flex={1} tabIndex={-1} outlineStyle="none">
        {children}
      </Stack>
    </Stack>
  )
}
