import { platform } from '@platform/index'
import { debounce, type Debounced } from './debounce'

/** Writes once it has been quiet for a while, or the user leaves: the phone may end the app then. */
export function debounceWrite<Args extends unknown[]>(
  write: (...args: Args) => unknown,
  quietMs: number,
): Debounced<Args> {
  const writeSoon = debounce(write, quietMs)
  platform.appState.subscribe((state) => {
    if (state === 'background') writeSoon.flush()
  })
  return writeSoon
}
