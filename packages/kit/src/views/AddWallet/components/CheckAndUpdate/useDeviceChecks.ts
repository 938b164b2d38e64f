/*
 * Runs deviceChecks one after another and keeps their results in state. The number of results is
 * the index of the next check, so going on or repeating a step is a matter of which results are
 * kept. A run stops at the first result that isn't passed, or after the last check.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { wantsLessMotion } from '@components/index'
import { wait } from '@shared/helpers/timingHelpers'
import type { SearchDevice } from '@shared/types/searchDevice'
import { deviceChecks, runCheck, type CheckResult } from './deviceChecks'

/** Each check is seen, however fast it is. */
const getStepMs = () => (wantsLessMotion() ? 0 : 1200)

/** Checks a device step by step. What stops at a step goes on from there. */
export function useDeviceChecks({
  device,
  onPassed,
}: {
  device: SearchDevice
  onPassed: (result: { isFirmwareVerified: boolean }) => void
}) {
  const [results, setResults] = useState<readonly CheckResult[]>([])
  const [isRunning, setIsRunning] = useState(true)
  const isOpen = useRef(true)

  // Only a passed authenticity check counts as verified. If the user went on past a warning there,
  // this is false.
  const finish = ([authenticity]: readonly CheckResult[]) =>
    onPassed({ isFirmwareVerified: authenticity.status === 'passed' })

  const proceed = async (known: readonly CheckResult[]): Promise<void> => {
    // The result waits for the minimum time too, but both run side by side: a check of 3000 ms
    // takes 3000 ms, not 4200.
    const [result] = await Promise.all([runCheck(deviceChecks[known.length], device), wait(getStepMs())])
    // The page may have closed during the check. Without this, a late result could still start the
    // next check or call onPassed.
    if (!isOpen.current) return
    const done = [...known, result]
    const hasPassed = result.status === 'passed'
    setResults(done)
    if (hasPassed && done.length < deviceChecks.length) return proceed(done)
    setIsRunning(false)
    if (hasPassed) finish(done)
  }
  const runFrom = (known: readonly CheckResult[]) => {
    setResults(known)
    setIsRunning(true)
    void proceed(known)
  }

  const begin = useEffectEvent(() => proceed([]))
  const endCall = useEffectEvent(() => {
    // Cancels on the device only what is still under way. As an effect event this sees the latest
    // isRunning, although the effect runs with no dependencies.
    if (!isRunning) return
    const { connectId } = device
    void backgroundApiProxy.serviceHardwareUI.closeHardwareUiStateDialog({
      connectId,
      skipDeviceCancel: false,
    })
  })
  useEffect(() => {
    isOpen.current = true
    void begin()
    return () => {
      isOpen.current = false
      endCall()
    }
  }, [])

  return {
    results,
    isRunning,
    // Drops the last result, so that its check is the next to run: three results become two, and
    // index 2 runs again.
    checkAgain: () => runFrom(results.slice(0, -1)),
    /** Also when all was checked before, and the user has come back. */
    goOn: () => (results.length < deviceChecks.length ? runFrom(results) : finish(results)),
  }
}
