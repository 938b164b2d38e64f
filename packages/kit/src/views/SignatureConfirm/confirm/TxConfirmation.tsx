import { useRef, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page } from '@components/index'
import { useRiskDetection } from '@kit/components/DappRequest/useRiskDetection'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useNetwork } from '@kit/hooks/useNetwork'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import {
  useDecodedTxsAtom,
  useSendTxStatusAtom,
  useUnsignedTxsAtom,
} from '@kit/states/jotai/contexts/signatureConfirm'
import { tellIfGoesOn } from '@kit/utils/tellIfGoesOn'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TxConfirmParams } from '@shared/routes'
import type { SendTxResult } from '@shared/types/sendTxResult'
import { ConfirmFrame } from './ConfirmFrame'
import { ConfirmSkeleton } from './ConfirmSkeleton'
import { FailureNotice } from './FailureNotice'
import { showSent } from './showSent'
import { TxConfirmActions } from './TxConfirmActions'
import { TxConfirmContent } from './TxConfirmContent'

const { serviceDApp, serviceJournal } = backgroundApiProxy

type TxConfirmationProps = {
  request: TxConfirmParams
  /** The transactions could not be prepared. */
  failure?: { error: unknown; onRetry: () => unknown }
  children: ReactNode
}

/** The page on which the user agrees to transactions. Its store has to be its own. */
export function TxConfirmation({ request, failure, children }: TxConfirmationProps) {
  const { accountId, networkId, unsignedTxs, signOnly, sourceInfo, onSuccess, onFail, onCancel } = request
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const network = useNetwork({ networkId })
  const vaultSettings = useVaultSettings({ networkId })
  const [{ decodedTxs }] = useDecodedTxsAtom()
  const [{ isSubmitting }] = useSendTxStatusAtom()
  const [confirmedTxs] = useUnsignedTxsAtom()
  const risk = useRiskDetection({ origin: sourceInfo?.origin ?? '', peerCheck: sourceInfo?.peerCheck })
  const isOpen = useRef(true)
  const isDone = useRef(false)
  // Known before anything is decoded, so that the title stays.
  const isPayment = unsignedTxs.some(({ transfersInfo }) => transfersInfo)
  const firstTitle = formatMessage({
    id: isPayment ? ETranslations.transaction_send : ETranslations.global_confirm,
  })

  const finish = (results: SendTxResult[]) => {
    // Who left meanwhile stays where they are.
    const isStillOpen = isOpen.current
    isDone.current = true
    if (isStillOpen) navigation.popStack()
    onSuccess?.(results)
    if (signOnly) return
    const isOwnPayment = unsignedTxs.some((unsignedTx) => unsignedTx.isInternalTransfer)
    const leadTo = isStillOpen && isOwnPayment ? navigation : undefined
    void showSent({ accountId, networkId, results, navigation: leadTo })
  }
  const endIfLeft = () => {
    if (isOpen.current) return
    // Nobody is there any more to try again.
    isDone.current = true
    if (!sourceInfo) onCancel?.()
  }
  const tellFailure = (error: unknown) => {
    // Who left meanwhile doesn't see what the page says.
    if (!isOpen.current) errorToastHelpers.toastIfError(error)
    if (error instanceof Error) onFail?.(error)
    endIfLeft()
  }
  /** What a site has heard to be refused isn't sent any more. */
  const checkIsOver = async () =>
    isDone.current || (sourceInfo !== undefined && !(await serviceDApp.checkIsAsking(sourceInfo.id)))
  const checkIsSigned = async () => {
    const uuids = confirmedTxs.flatMap(({ uuid }) => uuid ?? [])
    const payments = uuids.map((uuid) => serviceJournal.findPayment({ accountId, networkId, uuid }))
    return (await Promise.all(payments)).some(Boolean)
  }
  const close = () => {
    isOpen.current = false
    // A send that runs goes on, and tells its end itself. A site hears at once, unless its payment may be out.
    if (isDone.current) return
    if (isSubmitting) void tellIfGoesOn(checkIsOver, checkIsSigned)
    if (!isSubmitting || sourceInfo) onCancel?.()
  }
  return (
    <Page scrollEnabled onClose={close}>
      <ConfirmFrame title={decodedTxs[0]?.txDisplay?.title || firstTitle} sourceInfo={sourceInfo} risk={risk}>
        {failure ? (
          <FailureNotice title={ETranslations.feedback_failed_to_parse_transaction} {...failure} />
        ) : network && vaultSettings ? (
          <TxConfirmContent request={request} network={network} vaultSettings={vaultSettings}>
            {children}
          </TxConfirmContent>
        ) : (
          <ConfirmSkeleton />
        )}
      </ConfirmFrame>
      <TxConfirmActions
        request={request}
        risk={risk}
        onSent={finish}
        onFailed={tellFailure}
        onRefused={endIfLeft}
      />
    </Page>
  )
}
