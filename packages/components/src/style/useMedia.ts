import { useSyncExternalStore } from 'react'
import { readMediaFlags, type MediaFlags } from './mediaQueries'

let known: MediaFlags | undefined

/** The same record until a flag changes: most resizes cross no border, and render nothing. */
function readFlags(): MediaFlags {
  const flags = readMediaFlags(window.innerWidth)
  return known && Object.values(flags).join() === Object.values(known).join() ? known : flags
}

/** The browser lays the page out to tell its width, so it is asked once, and after a resize. */
function getFlags(): MediaFlags {
  if (!known) window.addEventListener('resize', () => (known = readFlags()))
  return (known ??= readFlags())
}

function subscribe(listener: () => void) {
  window.addEventListener('resize', listener)
  return () => window.removeEventListener('resize', listener)
}

/** For what differs in more than its look; a look that depends on the width takes `$gtMd={{…}}` and renders once. */
export const useMedia = (): MediaFlags => useSyncExternalStore(subscribe, getFlags)
