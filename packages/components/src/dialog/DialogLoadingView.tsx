import type { ReactNode } from 'react'
import { Spinner } from '../primitives/Spinner'
import { Stack } from '../primitives/stacks'
import type { ColorValue } from '../style/settings'

type DialogLoadingViewProps = { bg?: ColorValue; children?: ReactNode }

export const DialogLoadingView = ({ bg = '$bgSubdued', children }: DialogLoadingViewProps) => (
  <Stack p="$5" borderRadius="$3" bg={bg}>
    <Spinner size="large" />
    {children}
  </Stack>
)
