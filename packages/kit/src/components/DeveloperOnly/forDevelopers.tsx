import type { ComponentType } from 'react'
import { useDevSettingsPersistAtom } from '@background/states/atoms'
import { Empty } from '@components/index'

/** A page of developer mode. Links and the browser's history lead there after the mode has ended, too. */
export function forDevelopers(Content: ComponentType): ComponentType {
  return function DeveloperOnly() {
    const [{ enabled }] = useDevSettingsPersistAtom()
    return enabled ? <Content /> : <Empty flex={1} icon="LockOutline" title="Only in developer mode" />
  }
}
