import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { EModalSignatureConfirmRoutes, ModalSignatureConfirmParamList } from '@shared/routes'
import { LnurlPay } from '../lnurl/LnurlPay'

export default function LnurlPayRequest() {
  const { params } = useAppRoute<
    ModalSignatureConfirmParamList,
    EModalSignatureConfirmRoutes.LnurlPayRequest
  >()
  return 'isSendFlow' in params && <LnurlPay request={params} />
}
