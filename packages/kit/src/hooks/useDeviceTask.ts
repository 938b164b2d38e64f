import { useEffect, useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { tryWithToast } from '@kit/utils/tryWithToast'

/** What the user asks of a device: one thing at a time, which ends when the page is left. */
export function useDeviceTask<Name extends string>({ connectId }: { connectId?: string }) {
  const [runningTask, setRunningTask] = useState<Name>()
  const isRunning = useRef(false)

  useEffect(
    () => () => {
      if (isRunning.current) void backgroundApiProxy.serviceHardware.cancel({ connectId })
    },
    [connectId],
  )

  /** Answers whether it worked. */
  const runDeviceTask = async (name: Name, task: () => Promise<unknown>): Promise<boolean> => {
    if (isRunning.current) return false
    isRunning.current = true
    setRunningTask(name)
    try {
      return await tryWithToast(task)
    } finally {
      isRunning.current = false
      setRunningTask(undefined)
    }
  }
  return { runningTask, runDeviceTask }
}
