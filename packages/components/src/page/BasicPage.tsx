import { useDeferredValue, type ReactNode } from 'react'
import { YStack } from '../primitives/stacks'
import { PageEvery } from './PageEvery'
import { readableWidth } from './readableWidth'
import { usePageInsets } from './usePageInsets'

export type BasicPageProps = {
  /** Opens the page first, and draws what it holds when there is time. */
  lazyLoad?: boolean
  /** Uses all of a wide window. */
  fullPage?: boolean
  /** False for pages that reach under the phone's own bars. */
  safeAreaEnabled?: boolean
  children: ReactNode
}

const Later = ({ children }: { children: ReactNode }) => useDeferredValue(true, false) && children

export function BasicPage({ lazyLoad, fullPage, safeAreaEnabled = true, children }: BasicPageProps) {
  const insets = usePageInsets()
  return (
    <YStack flex={1} bg="$bgApp" {...(safeAreaEnabled ? insets : undefined)}>
      <YStack flex={1} width="100%" alignSelf="center" maxWidth={fullPage ? undefined : readableWidth}>
        {lazyLoad ? <Later>{children}</Later> : children}
      </YStack>
      <PageEvery />
    </YStack>
  )
}
