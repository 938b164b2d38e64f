import { createContext } from 'react'

export type ModalNavigatorContextValue = { portalId: string }

/** Of the modal stack around a page; its portal id is empty outside of one. */
export const ModalNavigatorContext = createContext<ModalNavigatorContextValue>({ portalId: '' })
