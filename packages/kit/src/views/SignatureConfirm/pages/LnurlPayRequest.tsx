/*
 * Shows a payment request either straight from the route's params or as withDappRequest passes it
 * on.
 */
import { withDappRequest } from '@kit/components/DappRequest/withDappRequest'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type {
  EModalSignatureConfirmRoutes,
  LnurlPayParams,
  ModalSignatureConfirmParamList,
} from '@shared/routes'
import { LnurlPay } from '../lnurl/LnurlPay'

const SitePayRequest = withDappRequest<Omit<LnurlPayParams, 'isSendFlow'>>(LnurlPay)

export default function LnurlPayRequest() {
  const { params } = useAppRoute<
    ModalSignatureConfirmParamList,
    EModalSignatureConfirmRoutes.LnurlPayRequest
  >()
  // `in` tests for the key alone, so params with isSendFlow set to false take the first branch.
  return 'isSendFlow' in params ? <LnurlPay request={params} /> : <SitePayRequest />
}
