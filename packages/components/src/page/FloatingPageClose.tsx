import type { ReactElement } from 'react'
import { useSafeAreaInsets } from '../hooks/useSafeAreaInsets'
import { Stack } from '../primitives/stacks'
import { PageClose } from './PageClose'

/** Over the corner of a page that has no header. */
export function FloatingPageClose({ children }: { children: ReactElement }) {
  const { top } = useSafeAreaInsets()
  return (
    <Stack position="absolute" left="$5" top={top || '$5'} zIndex={20}>
      <PageClose>{children}</PageClose>
    </Stack>
  )
}
