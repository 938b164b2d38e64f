/*
 * Wraps a page of the migration: it applies the exit rule, by default the one that asks, and notes
 * in the shared state that the migration is open.
 */
import type { ComponentProps } from 'react'
import { useV4migrationAtom } from '@background/states/atoms'
import { Page } from '@components/index'
import {
  EModalExitPreventMode,
  useV4MigrationExitPrevent,
  type V4MigrationExit,
} from '../hooks/useV4MigrationExitPrevent'

type V4MigrationModalPageProps = ComponentProps<typeof Page> & Partial<V4MigrationExit>

export function V4MigrationModalPage({
  onMounted,
  exitPreventMode = EModalExitPreventMode.confirm,
  isAutoStartOnMount,
  ...props
}: V4MigrationModalPageProps) {
  useV4MigrationExitPrevent({ exitPreventMode, isAutoStartOnMount })
  const [, setV4migration] = useV4migrationAtom()
  // The state is set before the page's own `onMounted` runs, so that code can rely on it.
  const begin = () => {
    setV4migration((state) => ({ ...state, isMigrationModalOpen: true }))
    onMounted?.()
  }
  return <Page scrollEnabled {...props} onMounted={begin} />
}
