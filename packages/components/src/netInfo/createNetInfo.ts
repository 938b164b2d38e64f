import type { Reachability } from '@platform/ports/reachability'
import { createSignal } from '../portal/createSignal'

/** Times in milliseconds. */
type NetInfoConfig = {
  reachabilityUrl: string
  /** Until the next check after an answer, and after none. */
  reachabilityLongTimeout: number
  reachabilityShortTimeout: number
  reachabilityRequestTimeout: number
}

export type NetInfo = {
  /** Taken for true until it is known to be false. */
  isInternetReachable: boolean
  /** What the last check found; missing before the first. */
  isRawInternetReachable?: boolean
}

/** Whether a server answers in time. One in trouble answers too: only the way to it counts. */
type Probe = (options: { url: string; timeoutMs: number }) => Promise<boolean>

export function createNetInfo({ reachability, probe }: { reachability: Reachability; probe: Probe }) {
  const info = createSignal<NetInfo>({ isInternetReachable: reachability.isOnline() })
  let config: NetInfoConfig | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  let newest = 0

  const tell = (isReachable: boolean) => {
    const { isInternetReachable, isRawInternetReachable } = info.get()
    // A single check may fail by chance: only the second in a row counts.
    const isSure = isReachable || !reachability.isOnline() || isRawInternetReachable === false
    const next = isSure ? isReachable : isInternetReachable
    if (next !== isInternetReachable || isReachable !== isRawInternetReachable)
      info.set({ isInternetReachable: next, isRawInternetReachable: isReachable })
  }

  const check = async (): Promise<void> => {
    const current = ++newest
    clearTimeout(timer)
    if (!reachability.isOnline()) return tell(false)
    if (!config) return
    const { reachabilityUrl: url, reachabilityRequestTimeout: timeoutMs } = config
    const isReachable = await probe({ url, timeoutMs })
    if (current !== newest) return
    tell(isReachable)
    const { reachabilityLongTimeout, reachabilityShortTimeout } = config
    timer = setTimeout(check, isReachable ? reachabilityLongTimeout : reachabilityShortTimeout)
  }
  reachability.onChange(() => void check())

  return {
    info,
    configure(next: NetInfoConfig): void {
      config = next
      void check()
    },
    refresh: check,
  }
}
