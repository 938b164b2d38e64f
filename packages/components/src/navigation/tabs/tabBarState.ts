import { createContext, useSyncExternalStore } from 'react'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { useIsKeyboardShown } from '../../keyboard/useIsKeyboardShown'
import { createSignal } from '../../portal/createSignal'

function watchHiding() {
  const isHidden = createSignal(false)
  appEventBus.on(EAppEventBusNames.HideTabBar, isHidden.set)
  return isHidden
}

let watched: ReturnType<typeof watchHiding> | undefined
const hiding = () => (watched ??= watchHiding())

/** The bottom bar makes room for the soft keyboard, and for pages that ask for it. */
export function useIsTabBarShown(): boolean {
  const isHidden = hiding()
  const isKeyboardShown = useIsKeyboardShown()
  return !useSyncExternalStore(isHidden.subscribe, isHidden.get) && !isKeyboardShown
}

/** True for what stands above the bottom tab bar, which has the phone's own bar beneath it. */
export const AboveTabBarContext = createContext(false)
