import { defaultLogger } from '@shared/logger/defaultLogger'
import type { EPerformanceTimerLogNames } from './EPerformanceTimerLogNames'

type Step = { startedAt: number; elapsedMs?: number; data?: unknown }

/** Times the steps of one operation and logs them together when it is done. */
export function createPerf({
  name,
  params,
  keepPrevDetail = false,
}: {
  name: EPerformanceTimerLogNames
  params?: unknown
  /** For a timer that runs again and again: each log line shows the steps of the earlier runs too. */
  keepPrevDetail?: boolean
}) {
  const steps = new Map<string, Step>()
  return {
    markStart: (label: string, data?: unknown): void => {
      steps.set(label, { startedAt: performance.now(), data })
    },
    markEnd: (label: string): void => {
      const step = steps.get(label)
      if (step) step.elapsedMs = performance.now() - step.startedAt
    },
    done: (): void => {
      const details = [...steps].map(([label, { elapsedMs, data }]) => ({ label, elapsedMs, data }))
      defaultLogger.app.perf.logTime({ message: name, data: { params, details } })
      if (!keepPrevDetail) steps.clear()
    },
  }
}
