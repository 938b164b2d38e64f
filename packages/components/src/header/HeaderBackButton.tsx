import { use } from 'react'
import { HeldContext } from '../navigation/modal/HeldContext'
import { NavBackButton } from './NavBackButton'
import { NavCloseButton } from './NavCloseButton'

/** Back to the page before, or out of the modal from its first page; nothing where there is neither. */
export function HeaderBackButton({
  canGoBack,
  isModelScreen,
}: {
  canGoBack: boolean
  isModelScreen: boolean
}) {
  const isHeld = use(HeldContext)
  if (isHeld) return null
  if (canGoBack) return <NavBackButton />
  return isModelScreen ? <NavCloseButton /> : null
}
