import { createContext } from 'react'

/** True while a locked page holds its modal: there is no way back to offer. */
export const HeldContext = createContext(false)
