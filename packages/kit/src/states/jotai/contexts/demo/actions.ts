/*
 * Shows how actions read and write a store, with a current profile and a map of profiles by id.
 * The plain lookup serves both the hook and the action, which differ in where they get the map.
 */
import { wait } from '@shared/helpers/timingHelpers'
import { ContextJotaiActionsBase } from '../../ContextJotaiActionsBase'
import { createActionsHook } from '../../createActionsHook'
import {
  contextAtomMethod,
  demoProfileAtom,
  demoProfilesMapAtom,
  useDemoContextData,
  useDemoProfilesMapAtom,
  type DemoProfile,
} from './atoms'

/**
 * Gives undefined for an id that the map lacks, such as 2 among the initial 13, 1 and 15.
 */
export const getDemoProfileById = ({
  id,
  profilesMap,
}: {
  id: number
  profilesMap: Readonly<Record<number, DemoProfile>>
}): DemoProfile | undefined => profilesMap[id]

export const useDemoProfileById = (id: number) =>
  getDemoProfileById({ id, profilesMap: useDemoProfilesMapAtom()[0] })

class ContextJotaiActionsDemo extends ContextJotaiActionsBase {
  getDemoProfileById = contextAtomMethod((get, _set, id: number) =>
    getDemoProfileById({ id, profilesMap: get(demoProfilesMapAtom()) }),
  )

  updateProfile = contextAtomMethod((_get, set, profile: DemoProfile) => {
    // Makes a new object because jotai tells a change by identity; a profile with id 13 takes the
    // place of the earlier 13.
    set(demoProfilesMapAtom(), (profiles) => ({ ...profiles, [profile.id]: profile }))
    set(demoProfileAtom(), profile)
  })

  /** Shows another name for a second. */
  sayHello = contextAtomMethod(async (get, set, payload: unknown) => {
    const profile = get(demoProfileAtom())
    await wait(1000)
    set(demoProfileAtom(), { ...profile, name: 'LazyUpdate' })
    // Hands on this call's `set`, so that both methods write to the same store.
    this.updateProfile.call(set, profile)
    return payload
  })
}

const useActions = createActionsHook({
  actions: new ContextJotaiActionsDemo(),
  useContextData: useDemoContextData,
})

export function useDemoJotaiActions() {
  const { updateProfile, sayHello } = useActions().current
  return { updateProfile, sayHello }
}
