import { createContext } from 'react'

/** How the picture around them is doing, for the parts placed inside it. Empty outside of one. */
export const ImageContext = createContext<{ loading?: boolean; failed?: boolean }>({})
