/*
 * Subscribes to the installer's events for as long as the component is mounted and turns them into
 * a throttled number. Progress events only note the latest value and start a timer if none runs;
 * the timer logs and shows it.
 */
import { useEffect, useState } from 'react'
import { platform } from '@platform/index'
import { defaultLogger } from '@shared/logger/defaultLogger'

/** Downloads tell of every few bytes. */
const shownEveryMs = 10

/** How much of a new version has arrived, in whole percent. */
export function useDownloadProgress(): number {
  const [progress, setProgress] = useState(0)
  useEffect(() => {
    const { app } = defaultLogger.update
    let latest = 0
    let timer: ReturnType<typeof setTimeout> | undefined
    const stopTimer = () => {
      clearTimeout(timer)
      timer = undefined
    }
    const show = () => {
      timer = undefined
      app.log('downloading', latest)
      setProgress(Math.trunc(latest))
    }
    const unsubscribe = platform.packageInstaller.subscribe((event) => {
      if (event.type === 'progress') {
        latest = event.progress
        // A running timer isn't restarted, otherwise a steady stream of events would put off the
        // display forever.
        timer ??= setTimeout(show, shownEveryMs)
        return
      }
      // A pending timer would bring the old progress back after the reset to 0.
      stopTimer()
      app.log('start')
      setProgress(0)
    })
    return () => {
      unsubscribe()
      stopTimer()
    }
  }, [])
  return progress
}
