import type { ParamListBase, TabNavigationState } from '@react-navigation/native'
import { useState, type ReactElement, type ReactNode } from 'react'
import { DelayedFreeze } from '../../page/DelayedFreeze'
import { PageLayer } from '../../page/PageLayer'
import { Stack } from '../../primitives/stacks'
import type { TabOptions } from './TabOptions'

type TabPagesViewProps = {
  state: TabNavigationState<ParamListBase>
  descriptors: Record<string, { options: TabOptions; render: () => ReactElement }>
  tabBar: ReactNode
}

export function TabPagesView({ state: { routes, index }, descriptors, tabBar }: TabPagesViewProps) {
  const shown = routes[index].key
  const [opened, setOpened] = useState([shown])
  if (!opened.includes(shown)) setOpened([...opened, shown])
  const isBeside = descriptors[shown].options.tabBarPosition === 'left'

  return (
    <Stack flex={1} flexDirection={isBeside ? 'row-reverse' : 'column'}>
      <Stack flex={1} overflow="clip">
        {routes.map(({ key }) => {
          const { options, render } = descriptors[key]
          const { freezeOnBlur = false, lazy = true } = options
          const isShown = key === shown
          if (lazy && !opened.includes(key)) return null
          return (
            <Stack
              key={key}
              position="absolute"
              inset={0}
              inert={!isShown}
              contentVisibility={isShown ? undefined : 'hidden'}
            >
              <PageLayer>
                <DelayedFreeze freeze={freezeOnBlur && !isShown}>{render()}</DelayedFreeze>
              </PageLayer>
            </Stack>
          )
        })}
      </Stack>
      {tabBar}
    </Stack>
  )
}
