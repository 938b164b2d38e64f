import { useEffectEvent, useInsertionEffect } from 'react'
import type { AppEventPayloads } from '@shared/eventBus/AppEventPayloads'
import { appEventBus } from '@shared/eventBus/appEventBus'

type Listener<Name extends keyof AppEventPayloads> = Parameters<typeof appEventBus.on<Name>>[1]

/**
 * Hears of an event for as long as the component is mounted, also in a tab that rests behind another one. There, what
 * comes all the time piles up until the tab is back: who follows such events heeds them only while `useIsSeen`.
 */
export function useAppEvent<Name extends keyof AppEventPayloads>(name: Name, listener: Listener<Name>): void {
  const hear = useEffectEvent(listener)
  // As soon as the component is there to be seen: who asks the screens a question waits for an answer. Layout effects end
  // while a tab rests, and the form for swaps would wait for ever for offers that came meanwhile.
  useInsertionEffect(() => {
    const tell: Listener<Name> = (...payload) => hear(...payload)
    appEventBus.on(name, tell)
    return () => appEventBus.off(name, tell)
  }, [name])
}
