import { createContext, use, useEffectEvent, useLayoutEffect, useRef, useState, type ReactNode } from 'react'
import { View } from 'react-native'
import { mergePresences } from './mergePresences'

const LeavingContext = createContext(false)

/** For children whose way out depends on more than `exitStyle` can say. */
export const useIsLeaving = (): boolean => use(LeavingContext)

type PresentProps = { isLeaving: boolean; onLeft: () => void; children: ReactNode }

/** In covered pages, which aren't drawn, a transition never ends: one begins there when the theme changes. */
const isRunning = (move: Animation): boolean => {
  const target = move.effect instanceof KeyframeEffect ? move.effect.target : undefined
  return move instanceof CSSTransition && target?.checkVisibility() !== false
}

function Present({ isLeaving, onLeft, children }: PresentProps) {
  const box = useRef<View>(null)
  const leave = useEffectEvent(onLeft)

  useLayoutEffect(() => {
    if (!isLeaving) return undefined
    let isAwaited = true
    const element = box.current instanceof HTMLElement ? box.current : undefined
    const transitions = element?.getAnimations({ subtree: true }).filter(isRunning) ?? []
    void Promise.allSettled(transitions.map((transition) => transition.finished)).then(() => {
      if (isAwaited) leave()
    })
    return () => {
      isAwaited = false
    }
  }, [isLeaving])

  const state = isLeaving ? { dataSet: { exiting: 'true' }, inert: true } : undefined
  return (
    <View ref={box} style={{ display: 'contents' }} {...state}>
      <LeavingContext value={isLeaving}>{children}</LeavingContext>
    </View>
  )
}

/** Keeps a removed child until it has moved to its `exitStyle`. Give each child a key, and `animation`. */
export function AnimatePresence({ children }: { children: ReactNode }) {
  const [shown, setShown] = useState({ children, presences: mergePresences([], children) })
  if (shown.children !== children) {
    setShown({ children, presences: mergePresences(shown.presences, children) })
  }
  const remove = (left: string) =>
    setShown((now) => ({ ...now, presences: now.presences.filter(({ key }) => key !== left) }))

  return shown.presences.map(({ key, element, isLeaving }) => (
    <Present key={key} isLeaving={isLeaving} onLeft={() => remove(key)}>
      {element}
    </Present>
  ))
}
