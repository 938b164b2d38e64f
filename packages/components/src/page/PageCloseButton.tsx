import { NavCloseButton } from '../header/NavCloseButton'
import { FloatingPageClose } from './FloatingPageClose'

export const PageCloseButton = () => (
  <FloatingPageClose>
    <NavCloseButton />
  </FloatingPageClose>
)
