import type { ReactNode } from 'react'
import { Stack } from '../primitives/stacks'
import type { ThemeName } from './colorTokens'

/** Draws what it holds in the named theme, whatever the app's own is. */
export function Theme({ name, children }: { name: ThemeName; children: ReactNode }) {
  return (
    <Stack display="contents" dataSet={{ theme: name }}>
      {children}
    </Stack>
  )
}
