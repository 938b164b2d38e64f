import { createContext, use } from 'react'

/** What a product's page lets the pieces in it do about sharing. */
type ShareEvents = { onShare?: () => void }

export const ShareEventsContext = createContext<ShareEvents>({})
export const useShareEvents = (): ShareEvents => use(ShareEventsContext)
