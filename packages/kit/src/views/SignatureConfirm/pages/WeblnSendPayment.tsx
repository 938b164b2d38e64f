/*
 * Confirms a site's payment request as a transaction with a single transfer. If the site names no
 * amount, the payer is asked for one first, and the choice kept in state then leads to the
 * confirmation.
 */
import { useMemo, useState } from 'react'
import { withDappRequest, type DappPageRequest } from '@kit/components/DappRequest/withDappRequest'
import { SiteTxConfirmation } from '../confirm/SiteTxConfirmation'
import { InvoiceAmount } from '../lnurl/InvoiceAmount'

type AskedPayment = {
  accountId: string
  networkId: string
  paymentRequest: string
  /** In satoshis. Missing where the payer chooses. */
  amount?: string
}

function WeblnSendPayment({ request }: { request: DappPageRequest<AskedPayment> }) {
  const { paymentRequest: to, amount: asked, $sourceInfo: sourceInfo } = request
  const [chosen, setChosen] = useState<string>()
  const amount = asked ?? chosen
  // Runs before the early return because hooks must run in the same order on each render; its ''
  // for a missing amount never reaches the confirmation.
  const payment = useMemo(
    () => ({ ...request, transfersInfo: [{ from: '', to, amount: amount ?? '' }] }),
    [request, to, amount],
  )
  if (amount === undefined) return <InvoiceAmount sourceInfo={sourceInfo} onChoose={setChosen} />
  return <SiteTxConfirmation request={payment} />
}

export default withDappRequest(WeblnSendPayment)
