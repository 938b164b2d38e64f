import { useSyncExternalStore } from 'react'
import { announceWalletConnect } from './announceWalletConnect'

let link = ''
const listeners = new Set<() => void>()

announceWalletConnect({
  showLink: (next) => {
    link = next
    for (const listener of listeners) listener()
  },
})

const subscribe = (listener: () => void) => {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

/** What a wallet elsewhere has to be given; empty while nobody waits for one. */
export const useConnectionLink = (): string => useSyncExternalStore(subscribe, () => link)
