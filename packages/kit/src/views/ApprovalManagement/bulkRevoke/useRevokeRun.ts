/*
 * Ties a run to a page: it builds the run, mirrors its state into React and asks the chain about
 * what was sent. Each turn goes through sendRevocation, which leaves a sent transaction Pending;
 * polling then settles it through findRevoked.
 */
import { useEffect, useMemo, useState } from 'react'
import { useIsMounted } from '@kit/hooks/useIsMounted'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { createRevokeRun, type RevokeRunState } from './createRevokeRun'
import { ERevokeTxStatus } from './ERevokeTxStatus'
import { findRevoked } from './findRevoked'
import type { Revocation } from './readRevocation'
import { sendRevocation } from './sendRevocation'

/** A run and what has become of its transactions. It ends with the page, after the one that is being sent. */
export function useRevokeRun(revocations: Revocation[]) {
  // The run reports nothing until its first change, so the same empty steps are laid out here.
  const [state, setState] = useState<RevokeRunState>({ steps: revocations.map(() => ({})) })
  const isWanted = useIsMounted()
  // A new array makes a new run that knows nothing of the old one, so callers must keep the same
  // array between renders.
  const run = useMemo(
    () =>
      createRevokeRun({
        count: revocations.length,
        revoke: async (index, begunAt, agreed) => {
          const revocation = revocations[index]
          if (!revocation) return { kind: 'needless' }
          const share = agreed?.find(({ networkId }) => networkId === revocation.networkId)
          // Nobody has agreed to what it may cost there.
          if (share?.isUnanswered) {
            const id = ETranslations.global_network_error_help_text
            return { kind: 'refused', reason: appLocale.intl.formatMessage({ id }) }
          }
          // The share's fee is for all its transactions: 0.006 for 3 gives 0.002 each.
          const agreedFee = share?.fee && Number(share.fee.amount) / share.count
          return sendRevocation(revocation, { isWanted, begunAt, agreedFee })
        },
        onChange: setState,
      }),
    [revocations, isWanted],
  )
  // The cleanup is the pause itself.
  useEffect(() => run.pause, [run])

  const waiting = state.steps.flatMap(({ status }, index) =>
    status === ERevokeTxStatus.Pending ? [index] : [],
  )
  usePromiseResult(
    () =>
      Promise.all(
        waiting.map(async (index) => {
          const revocation = revocations[index]
          // A failed query leaves the step Pending, to be asked about again.
          const step = revocation && (await findRevoked(revocation).catch(() => undefined))
          if (step) run.settle(index, step)
        }),
      ),
    [run, waiting.length],
    { pollingInterval: waiting.length > 0 ? getTimeDurationMs({ seconds: 3 }) : undefined },
  )
  return { ...state, run }
}
