/*
 * Wraps one tab's content as a panel and gives what is inside it a way to hand its refresh control
 * up to the container.
 */
import { useMemo, type Dispatch, type ReactNode, type SetStateAction } from 'react'
import type { ScrollViewProps } from '../list/ScrollView'
import { Stack } from '../primitives/stacks'
import { TabPageContext } from './TabPageContext'

type TabPageProps = {
  name: string
  isFocused: boolean
  setControls: Dispatch<SetStateAction<Record<string, ScrollViewProps['refreshControl']>>>
  children: ReactNode
}

export function TabPage({ name, isFocused, setControls, children }: TabPageProps) {
  // The object must stay the same between renders: useTabRefreshControl registers again whenever
  // setRefreshControl changes, which sets the container's state and would render this page once
  // more, without end.
  const page = useMemo(
    () => ({
      name,
      setRefreshControl: (control: ScrollViewProps['refreshControl']) =>
        setControls((now) => ({ ...now, [name]: control })),
    }),
    [name, setControls],
  )
  // Hidden pages leave the flow, so the focused page alone sets the height, yet they keep a
  // layout.
  const place = isFocused ? {} : ({ position: 'absolute', top: 0, left: 0, visibility: 'hidden' } as const)
  return (
    <TabPageContext value={page}>
      <Stack role="tabpanel" aria-label={name} inert={!isFocused} flexGrow={1} width="100%" {...place}>
        {children}
      </Stack>
    </TabPageContext>
  )
}
