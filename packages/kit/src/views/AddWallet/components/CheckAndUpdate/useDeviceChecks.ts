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
  const [isRunning, setIsRunning] = useState(false)
  const isOpen = useRef(true)

  const runFrom = async (known: readonly CheckResult[]) => {
    setIsRunning(true)
    let done = known
    while (done.length < deviceChecks.length) {
      setResults(done)
      const [result] = await Promise.all([runCheck(deviceChecks[done.length], device), wait(getStepMs())])
      if (!isOpen.current) return
      done = [...done, result]
      if (result.status !== 'passed') break
    }
    setResults(done)
    setIsRunning(false)
    if (done.length === deviceChecks.length && done.at(-1)?.status === 'passed') finish(done)
  }
  const finish = ([authenticity]: readonly CheckResult[]) =>
    onPassed({ isFirmwareVerified: authenticity.status === 'passed' })

  const begin = useEffectEvent(() => runFrom([]))
  const endCall = useEffectEvent(() => {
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
    checkAgain: () => runFrom(results.slice(0, -1)),
    /** Also when all was checked before, and the user has come back. */
    goOn: () => runFrom(results),
  }
}
