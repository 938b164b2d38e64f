import { useLayoutEffect } from 'react'
import { HeaderIconButton, type PageOptions } from '@components/index'
import { useDemoAppNavigation } from '../useDemoAppNavigation'

const headerRight = () => <HeaderIconButton icon="AnonymousHidden2Outline" title="Nothing" />

/** After each render, so that it also shows what that costs. */
export function useLockedHeader(options?: PageOptions): void {
  const { setOptions } = useDemoAppNavigation()
  useLayoutEffect(() => setOptions({ headerRight, ...options }))
}
