import { NavBackButton } from '../header/NavBackButton'
import { FloatingPageClose } from './FloatingPageClose'

export const PageBackButton = () => (
  <FloatingPageClose>
    <NavBackButton />
  </FloatingPageClose>
)
