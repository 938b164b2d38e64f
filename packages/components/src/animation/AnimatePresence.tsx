import { useLayoutEffect, useReducer, useRef, type ReactNode } from 'react'
import { View } from 'react-native'
import { mergePresences, type Presence } from './mergePresences'

type PresentProps = { isLeaving: boolean; onLeft: () => void; children: ReactNode }

function Present({ isLeaving, onLeft, children }: PresentProps) {
  const box = useRef<View>(null)
  const leave = useRef(onLeft)
  leave.current = onLeft

  useLayoutEffect(() => {
    if (!isLeaving) return undefined
    let isAwaited = true
    const element = box.current instanceof HTMLElement ? box.current : undefined
    const transitions = element?.getAnimations({ subtree: true }).filter((move) => move instanceof CSSTransition) ?? []
    void Promise.allSettled(transitions.map((transition) => transition.finished)).then(() => {
      if (isAwaited) leave.current()
    })
    return () => {
      isAwaited = false
    }
  }, [isLeaving])

  const state = isLeaving ? { dataSet: { exiting: 'true' }, inert: true } : undefined
  return (
    <View ref={box} style={{ display: 'contents' }} {...state}>
      {children}
    </View>
  )
}

/** Keeps a removed child until it has moved to its `exitStyle`. Give each child a key, and `animation`. */
export function AnimatePresence({ children }: { children: ReactNode }) {
  const shown = useRef<Presence[]>([])
  const [, renderAgain] = useReducer((count: number) => count + 1, 0)
  const presences = mergePresences(shown.current, children)
  useLayoutEffect(() => {
    shown.current = presences
  })

  return presences.map(({ key, element, isLeaving }) => (
    <Present
      key={key}
      isLeaving={isLeaving}
      onLeft={() => {
        shown.current = shown.current.filter((presence) => presence.key !== key)
        renderAgain()
      }}
    >
      {element}
    </Present>
  ))
}
