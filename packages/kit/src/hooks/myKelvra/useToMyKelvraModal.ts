/*
 * Gives a function that looks up the target at each call and pushes it, or does nothing without
 * one.
 */
import { useAppNavigation } from '../useAppNavigation'
import { findMyKelvraModal } from './findMyKelvraModal'

/** The way to the user's devices. */
export function useToMyKelvraModal(): () => Promise<void> {
  const navigation = useAppNavigation()
  return async () => {
    const target = await findMyKelvraModal()
    if (target) navigation.pushModal(target.modalRoute, { screen: target.screen })
  }
}
