/*
 * Runs a prepared list of revocations and shows how far each has come. Before the start, fees are
 * estimated again and again and summed up in the header; one button then starts, pauses, resumes
 * and at last closes the run. `useRevokeRun` owns the progress and the steps, which match the
 * revocations by index. The shares that were estimated are handed to the run at the start, so it
 * works with the fees the user has seen.
 */
import { useRef, useState } from 'react'
import { useIntl } from 'react-intl'
import { ListView, Page } from '@components/index'
import { useKnownApprovals } from '@kit/components/ApprovalListView/useKnownApprovals'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useModalExitPrevent } from '@kit/hooks/useModalExitPrevent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalApprovalManagementRoutes, ModalApprovalManagementParamList } from '@shared/routes'
import { ERevokeProgressState } from './ERevokeProgressState'
import { ERevokeTxStatus } from './ERevokeTxStatus'
import { estimateRun, type NetworkShare } from './estimateRun'
import { readRevocation, type Revocation } from './readRevocation'
import { RevokeStepRow } from './RevokeStepRow'
import { getConfirmText } from './revokeTexts'
import { RunProgress } from './RunProgress'
import { RunSummary } from './RunSummary'
import { useRevokeRun } from './useRevokeRun'

type BulkRevokeProps = ModalApprovalManagementParamList[EModalApprovalManagementRoutes.BulkRevoke]

const { Finished, InProgress } = ERevokeProgressState

/** Takes many approvals back, one after the other, once the user has agreed to all of them. */
export function BulkRevoke({ unsignedTxs, tokenMap, contractMap }: BulkRevokeProps) {
  const intl = useIntl()
  const navigation = useAppNavigation()
  // Read once per mount. The array must keep its identity, because the estimate depends on it, and
  // its order, because `steps[index]` belongs to the revocation at the same index.
  const [revocations] = useState(() => unsignedTxs.map(readRevocation))
  useKnownApprovals({ tokenMap, contractMap })
  const { progress, steps, run } = useRevokeRun(revocations)
  // The shares of the latest estimate. A ref is enough, as only the next estimate reads them, and
  // writing to it causes no render.
  const told = useRef<NetworkShare[]>([])
  const estimate = async () => {
    const shares = await estimateRun(revocations)
    // A fee that was just told still holds when one answer gets lost. Who stays silent is passed over.
    const findTold = (id: string) => told.current.find(({ networkId, fee }) => fee && networkId === id)
    // An unanswered share is replaced by the previous one for that network if that had a fee. Had
    // the network said 0.1 and then fallen silent, 0.1 would still be shown; with no earlier fee,
    // the unanswered share stays.
    const shown = shares.map((share) => (share.isUnanswered && findTold(share.networkId)) || share)
    // Keeps the fresh shares, not `shown`. Keeping `shown` would carry an old fee through any
    // number of silent rounds instead of one.
    told.current = shares
    return shown
  }
  // Fees are asked for every 10 seconds until there is progress; the interval then becomes
  // undefined.
  const { result: shares } = usePromiseResult(estimate, [revocations], {
    revalidateOnFocus: true,
    revalidateOnReconnect: true,
    pollingInterval: progress ? undefined : getTimeDurationMs({ seconds: 10 }),
  })
  // The others needn't wait for a network that doesn't answer.
  const canStart = shares?.some(({ isUnanswered }) => !isUnanswered) ?? false
  // The set counts each network once: three revocations on two networks give 2, so the rows name
  // their network.
  const isOnManyNetworks = new Set(revocations.map(({ networkId }) => networkId)).size > 1
  // A pause with a reason means that a step is stuck, and skipping is offered next to resuming. A
  // pause without one offers no skip.
  const isHeldUp =
    progress !== InProgress &&
    steps.some(({ status, reason }) => status === ERevokeTxStatus.Paused && reason !== undefined)

  // Leaving is held back only while the run is in progress; a paused or finished one can be left
  // without a question.
  useModalExitPrevent({
    shouldPreventRemove: progress === InProgress,
    title: intl.formatMessage({ id: ETranslations.wallet_approval_bulk_revoke_leave_title }),
    message: intl.formatMessage({ id: ETranslations.wallet_approval_bulk_revoke_leave_desc }),
  })

  // One handler serves the whole life of the button. Finished closes the stack, in progress
  // pauses, and anything else, including no progress yet, starts or resumes.
  const press = () => {
    if (progress === Finished) {
      // Only revocations that succeeded are counted. If 3 of 5 did, 3 is logged; if none did,
      // nothing is.
      const revokeCount = steps.filter(({ status }) => status === ERevokeTxStatus.Succeeded).length
      if (revokeCount > 0) defaultLogger.vudad.usage.bulkRevokeSuccess({ revokeCount })
      return navigation.popStack()
    }
    if (progress === InProgress) return run.pause()
    // A button that waited for its end couldn't pause it.
    void run.start(shares)
    return undefined
  }
  // Counts all the revocations, also those on networks that haven't told a fee. It is shown until
  // there is progress, after which the text follows the state.
  const firstText = `${intl.formatMessage({ id: ETranslations.global_revoke })} (${revocations.length})`
  return (
    <Page>
      <Page.Header title={intl.formatMessage({ id: ETranslations.wallet_approval_bulk_revoke_title })} />
      <Page.Body>
        <ListView
          flex={1}
          data={revocations}
          keyExtractor={({ uuid }: Revocation) => uuid}
          estimatedItemSize={60}
          renderItem={({ item, index }) => (
            <RevokeStepRow revocation={item} step={steps[index] ?? {}} showNetwork={isOnManyNetworks} />
          )}
          ListHeaderComponent={progress ? <RunProgress steps={steps} /> : <RunSummary shares={shares} />}
          contentContainerStyle={{ paddingBottom: 8 }}
        />
      </Page.Body>
      <Page.Footer>
        <Page.FooterActions
          onConfirmText={progress ? getConfirmText({ intl, progressState: progress }) : firstText}
          onConfirm={press}
          confirmButtonProps={{ disabled: !progress && !canStart }}
          {...(isHeldUp && {
            onCancelText: intl.formatMessage({ id: ETranslations.wallet_approval_bulk_revoke_skip }),
            onCancel: () => void run.skip(),
          })}
        />
      </Page.Footer>
    </Page>
  )
}
