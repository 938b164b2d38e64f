import { useEffect, useState } from 'react'
import { useHardwareUiStateAtom } from '@background/states/atoms'
import { calculateProgressInRange, installStages, readInstallStage, type InstallStage } from './installStages'

const tickMs = 500
/** After that, a stage that tells no progress stands at two thirds. */
const usualStageMs = 30_000

/** What the device does now, and how far it is. It never goes back, and what takes long still moves a little. */
export function useInstallProgress(): { stage: InstallStage; progress: number } {
  const [uiState] = useHardwareUiStateAtom()
  const [stage, setStage] = useState<InstallStage>(installStages.connect)
  const [told, setTold] = useState(0)
  const [ticks, setTicks] = useState(0)
  const next = readInstallStage(uiState)
  if (next && next.stage.startAt > stage.startAt) {
    setStage(next.stage)
    setTold(0)
    setTicks(0)
  } else if (next?.stage === stage && next.currentProgress !== undefined && next.currentProgress > told) {
    setTold(next.currentProgress)
  }
  useEffect(() => {
    const timer = setInterval(() => setTicks((last) => last + 1), tickMs)
    return () => clearInterval(timer)
  }, [])
  const guessed = 100 * (1 - Math.exp((-ticks * tickMs) / usualStageMs))
  const currentProgress = stage === installStages.transfer ? told : guessed
  return { stage, progress: calculateProgressInRange({ ...stage, currentProgress }) }
}
