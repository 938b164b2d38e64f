/*
 * Prepares the transaction that a site asks for, has it confirmed, and answers the site through
 * resolve or reject. A failed preparation is turned into a result with an error, which the page
 * gets as a failure with `run` as its retry. Until the preparation is done the page gets an empty
 * list of transactions.
 */
import { useMemo } from 'react'
import { useDappApproveAction } from '@kit/components/DappRequest/useDappApproveAction'
import type { DappPageRequest } from '@kit/components/DappRequest/withDappRequest'
import { prepareUnsignedTxs } from '@kit/hooks/signatureConfirm/prepareUnsignedTxs'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { TxConfirmParams } from '@shared/routes'
import type { TransferInfo } from '@shared/types/transferInfo'
import { RequestScope } from './RequestScope'
import { TxConfirmation } from './TxConfirmation'
import { TxConfirmDetails } from './TxConfirmDetails'
import { useShouldRejectDappAction } from './useShouldRejectDappAction'

type AskedTx = Pick<TxConfirmParams, 'accountId' | 'networkId' | 'signOnly'> & {
  /** Missing: it is built of the transfers. */
  encodedTx?: unknown
  transfersInfo?: TransferInfo[]
}

/** Has the user confirm a transaction that a site asks for, and gives the site what was signed. */
export function SiteTxConfirmation({ request }: { request: DappPageRequest<AskedTx> }) {
  const { resolve, reject } = useDappApproveAction(request.$sourceInfo)
  const { shouldRejectDappAction } = useShouldRejectDappAction()
  const { result: prepared, run } = usePromiseResult(() => {
    const { accountId, networkId, encodedTx, transfersInfo, $sourceInfo: sourceInfo } = request
    // Only the first prepared transaction is used. The site's paymentId, if there is one, takes
    // the place of its uuid.
    return prepareUnsignedTxs({ accountId, networkId, encodedTx, transfersInfo }).then(
      ([unsignedTx]) => ({
        unsignedTxs: [{ ...unsignedTx, uuid: sourceInfo.paymentId ?? unsignedTx.uuid }],
        error: undefined,
      }),
      (error: unknown) => ({ unsignedTxs: [], error }),
    )
  }, [request])
  // TxConfirmContent sets the store anew whenever unsignedTxs is another array, and `?? []` would
  // make another one at each rendering without this memo.
  const params = useMemo((): TxConfirmParams => {
    const { accountId, networkId, signOnly, $sourceInfo: sourceInfo } = request
    return {
      accountId,
      networkId,
      unsignedTxs: prepared?.unsignedTxs ?? [],
      signOnly,
      sourceInfo,
      // The site gets the signed transaction of the first result, or undefined if there is no
      // result.
      onSuccess: ([sent]) => void resolve({ result: sent?.signedTx }),
      onCancel: () => {
        // A cancel is passed on to the site only if the hook says so at that moment, not when the
        // params were made.
        if (shouldRejectDappAction()) void reject()
      },
    }
  }, [request, prepared, resolve, reject, shouldRejectDappAction])
  return (
    <RequestScope request={request}>
      <TxConfirmation
        request={params}
        failure={prepared?.error === undefined ? undefined : { error: prepared.error, onRetry: run }}
      >
        <TxConfirmDetails {...params} />
      </TxConfirmation>
    </RequestScope>
  )
}
