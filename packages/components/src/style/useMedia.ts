import { useSyncExternalStore } from 'react'
import { readMediaFlags, type MediaFlags } from './mediaQueries'

let known: { width: number; flags: MediaFlags } | undefined

/** The same record until a flag changes: most resizes cross no border, and render nothing. */
function getFlags(): MediaFlags {
  const width = window.innerWidth
  if (known?.width === width) return known.flags
  const flags = readMediaFlags(width)
  const isSame = known && Object.values(flags).join() === Object.values(known.flags).join()
  known = { width, flags: isSame && known ? known.flags : flags }
  return known.flags
}

function subscribe(listener: () => void) {
  window.addEventListener('resize', listener)
  return () => window.removeEventListener('resize', listener)
}

/** For what differs in more than its look; a look that depends on the width takes `$gtMd={{…}}` and renders once. */
export const useMedia = (): MediaFlags => useSyncExternalStore(subscribe, getFlags)
