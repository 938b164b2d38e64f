/*
 * Draws each route of a stack as a `PageCard` and works out from the change of routes how cards
 * move. Cards are keyed by route, so a page keeps its card while others come and go, and
 * `AnimatePresence` holds a removed one until it has left.
 */
import type { ParamListBase, StackNavigationState } from '@react-navigation/native'
import { useLayoutEffect, useRef, useState } from 'react'
import { AnimatePresence } from '../../animation/AnimatePresence'
import { getHeaderTitle } from '../../header/getHeaderTitle'
import { shieldSecondPress } from '../../overlay/shieldSecondPress'
import { Stack } from '../../primitives/stacks'
import { PageCard, PoppingContext, type PageDescriptor } from './PageCard'

type PageStackViewProps = {
  state: StackNavigationState<ParamListBase>
  descriptors: Record<string, PageDescriptor>
}

export function PageStackView({ state: { routes, index: top }, descriptors }: PageStackViewProps) {
  // Read once, on mount: these pages stand in place at once, and any later key slides in.
  const [firstRoutes] = useState(() => new Set(routes.map(({ key }) => key)))
  const [last, setLast] = useState({ routes, isPopping: false })
  // Set while rendering, so that leaving cards already get the right direction. From [A, B] to
  // [A], A was there before: popping. From [A, B] to [A, C], C is new: not popping.
  if (last.routes !== routes) {
    setLast({ routes, isPopping: last.routes.some(({ key }) => key === routes[top].key) })
  }
  const topKey = routes[top].key
  const shownKey = useRef(topKey)
  useLayoutEffect(() => {
    // The ref starts with the first top page, so mounting shields nothing; only a change of the
    // top page does.
    if (shownKey.current !== topKey) shieldSecondPress()
    shownKey.current = topKey
  }, [topKey])
  const optionsAt = (index: number) => descriptors[routes[index].key].options

  return (
    <Stack flex={1} overflow="clip">
      <PoppingContext value={last.isPopping}>
        <AnimatePresence>
          {routes.map(({ key }, index) => (
            <PageCard
              key={key}
              descriptor={descriptors[key]}
              back={
                index > 0
                  ? { title: getHeaderTitle(optionsAt(index - 1), routes[index - 1].name) }
                  : undefined
              }
              above={index < top ? (optionsAt(index + 1).presentation ?? 'card') : undefined}
              comesIn={!firstRoutes.has(key)}
            />
          ))}
        </AnimatePresence>
      </PoppingContext>
    </Stack>
  )
}
