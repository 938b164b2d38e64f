/*
 * Looks up the target at each call and dispatches to the root navigation ref, so no navigation
 * hook is needed. The function lives at module level and is the same at every render.
 */
import { CommonActions } from '@react-navigation/native'
import { rootNavigationRef } from '@components/index'
import { ERootRoutes } from '@shared/routes'
import { findMyKelvraModal } from './findMyKelvraModal'

async function toMyKelvraModal(): Promise<void> {
  const target = await findMyKelvraModal()
  if (!target) return
  const { modalRoute, screen } = target
  rootNavigationRef.dispatch(
    CommonActions.navigate(ERootRoutes.Modal, { screen: modalRoute, params: { screen } }),
  )
}

/** The way to the user's devices, from outside of the pages. */
export const useToMyKelvraModalByRootNavigation = () => toMyKelvraModal
