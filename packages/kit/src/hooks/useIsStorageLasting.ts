import { useEffect } from 'react'
import { platform } from '@platform/index'
import { usePromiseResult } from './usePromiseResult'

/** `false` while the browser doesn't promise to keep what the app stores, and `undefined` until that is known. */
export function useIsStorageLasting(): boolean | undefined {
  const { result, run } = usePromiseResult(() => platform.lastingStorage.isGranted(), [])
  useEffect(() => void platform.lastingStorage.whenAnswered().then(() => run()), [run])
  return result
}
