import { ERevokeProgressState } from './ERevokeProgressState'
import { ERevokeTxStatus } from './ERevokeTxStatus'
import type { NetworkShare } from './estimateRun'

export type RevokeOutcome =
  | { kind: 'sent' }
  /** There is nothing left to revoke. */
  | { kind: 'needless' }
  /** The token doesn't let it be revoked, and nothing went out. */
  | { kind: 'refused'; reason: string }
  /** The next ones would fare no better. */
  | { kind: 'halted'; reason?: string; isTooPoor?: boolean }

export type RevokeStep = { status?: ERevokeTxStatus; reason?: string }

export type RevokeRunState = {
  /** Missing until the user has agreed. */
  progress?: ERevokeProgressState
  /** In the order of the transactions. One without a status hasn't had its turn. */
  steps: RevokeStep[]
}

const { Aborted, Finished, InProgress, Paused } = ERevokeProgressState

/**
 * Sends revocations one after the other. Each gets nonce and fee when its turn comes: behind the gap that a skipped one
 * left, all later ones would wait for ever.
 */
export function createRevokeRun({
  count,
  revoke,
  onChange,
}: {
  count: number
  /** Must not fail. `begunAt` is when the turn before began: the phone may have slept since. */
  revoke: (index: number, begunAt: number, agreed?: NetworkShare[]) => Promise<RevokeOutcome>
  onChange: (state: RevokeRunState) => void
}) {
  let state: RevokeRunState = { steps: Array.from({ length: count }, () => ({})) }
  let isRunning = false
  let agreed: NetworkShare[] | undefined

  const change = (changes: Partial<RevokeRunState>) => {
    state = { ...state, ...changes }
    onChange(state)
  }
  const setStep = (index: number, step: RevokeStep) => change({ steps: state.steps.with(index, step) })
  const findNext = () =>
    state.steps.findIndex(({ status }) => status === undefined || status === ERevokeTxStatus.Paused)

  function keepOutcome(index: number, outcome: RevokeOutcome): void {
    if (outcome.kind === 'sent') setStep(index, { status: ERevokeTxStatus.Pending })
    else if (outcome.kind === 'needless') setStep(index, { status: ERevokeTxStatus.Skipped })
    else if (outcome.kind === 'refused') {
      setStep(index, { status: ERevokeTxStatus.Failed, reason: outcome.reason })
    } else {
      setStep(index, { status: ERevokeTxStatus.Paused, reason: outcome.reason })
      change({ progress: outcome.isTooPoor ? Paused : Aborted })
    }
  }

  async function goOn(): Promise<void> {
    if (isRunning) return
    isRunning = true
    let begunAt = Date.now()
    while (state.progress === InProgress) {
      const index = findNext()
      if (index < 0) change({ progress: Finished })
      else {
        const turnBegunAt = Date.now()
        setStep(index, { status: ERevokeTxStatus.Processing })
        keepOutcome(index, await revoke(index, begunAt, agreed))
        begunAt = turnBegunAt
      }
    }
    isRunning = false
    const next = findNext()
    if (next >= 0 && state.steps[next]?.status === undefined) {
      setStep(next, { status: ERevokeTxStatus.Paused })
    }
  }

  return {
    /** Also after a pause. What the user agreed to at first holds for the whole run. */
    start: (shares?: NetworkShare[]) => {
      agreed ??= shares
      change({ progress: InProgress })
      return goOn()
    },
    /** Takes effect after the one that is being sent. */
    pause: () => {
      if (state.progress === InProgress) change({ progress: Paused })
    },
    /** Passes over the one that the run stands in front of, and goes on. */
    skip: () => {
      const next = findNext()
      if (!isRunning && next >= 0) setStep(next, { status: ERevokeTxStatus.Skipped })
      change({ progress: InProgress })
      return goOn()
    },
    /** What became of one that was sent. */
    settle: (index: number, step: RevokeStep) => setStep(index, step),
  }
}
